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

    private static readonly JsonSerializerOptions fromOutside = new(fieldsOnly) { RespectNullableAnnotations = true };

    public static string Serialize(Type type, object? value, JsonStyle style = JsonStyle.Compressed) =>
        JsonSerializer.Serialize(value, type, style == JsonStyle.Pretty ? pretty : compressed);

    public static object? Deserialize(Type type, string serializedState) => JsonSerializer.Deserialize(serializedState, type, compressed);

    /// <summary>The public fields alone, in the order of their declaration.</summary>
    public static string FieldsOf(object thing) => JsonSerializer.Serialize(thing, thing.GetType(), fieldsOnly);

    /// <summary>Reads what <see cref="FieldsOf"/> wrote; fields that are missing keep the values of a new object.</summary>
    public static T? FromFields<T>(string json) => JsonSerializer.Deserialize<T>(json, fieldsOnly);

    /// <summary>The same for what strangers wrote: a text that is missing is empty, and one that is null counts as damage.</summary>
    internal static T? FromOutside<T>(string json) => JsonSerializer.Deserialize<T>(json, fromOutside);

    /// <summary>
    /// The fields of several objects. Those that are told to somebody in his own way are written as a copy that <paramref name="adapt"/> may change.
    /// </summary>
    internal static string ListOf<T>(IEnumerable<T> things, Action<T> adapt) => JsonSerializer.Serialize(things.Select(thing =>
    {
        var copy = FromFields<T>(FieldsOf(thing!))!;
        adapt(copy);
        return copy;
    }), fieldsOnly);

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
