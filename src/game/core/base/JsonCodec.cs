using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Cindervale;

/// <summary>JSON of plain data objects. What cannot be read throws a <see cref="JsonException"/>.</summary>
public static class JsonCodec
{
    private static readonly JsonSerializerOptions compressed = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, // never lands inside a web page
    };

    private static readonly JsonSerializerOptions pretty = new(compressed) { WriteIndented = true };

    private static readonly JsonSerializerOptions fieldsOnly = new(compressed)
    {
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { DropProperties } },
    };

    public static string Serialize(Type type, object? value, JsonStyle style = JsonStyle.Compressed) =>
        JsonSerializer.Serialize(value, type, style == JsonStyle.Pretty ? pretty : compressed);

    public static object? Deserialize(Type type, string serializedState) => JsonSerializer.Deserialize(serializedState, type, compressed);

    /// <summary>The public fields alone, in the order of their declaration.</summary>
    public static string FieldsOf(object thing) => JsonSerializer.Serialize(thing, thing.GetType(), fieldsOnly);

    /// <summary>Reads what <see cref="FieldsOf"/> wrote; fields that are missing keep the values of a new object.</summary>
    public static T? FromFields<T>(string json) => JsonSerializer.Deserialize<T>(json, fieldsOnly);

    private static void DropProperties(JsonTypeInfo info)
    {
        for (int i = info.Properties.Count - 1; i >= 0; i--)
        {
            if (info.Properties[i].AttributeProvider is System.Reflection.PropertyInfo)
                info.Properties.RemoveAt(i);
        }
    }
}

public enum JsonStyle : byte
{
    Compressed = 0,
    Pretty = 1,
}
