using System.Globalization;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Cindervale.Server;

/// <summary>Something in a form from outside makes no sense. Whoever sent it is told what.</summary>
internal sealed class WebFormException(string message, int status = StatusCodes.Status400BadRequest) : Exception(message)
{
    public int Status { get; } = status;
}

/// <summary>The fields of a form. Whatever is read has been checked for size and range; everything else throws.</summary>
internal sealed class WebForm(IFormCollection fields)
{
    public string Text(string name, int longest, bool mayBeMissing = false)
    {
        string text = fields[name].ToString();
        if (text.Length == 0 && !mayBeMissing)
            throw new WebFormException($"{name} is missing.");
        return text.Length <= longest ? text : throw new WebFormException($"{name} is too long.");
    }

    public int Number(string name, int lowest, int highest, int? ifMissing = null)
    {
        string text = Text(name, 12, mayBeMissing: ifMissing != null);
        if (text.Length == 0 && ifMissing is { } standard)
            return standard;
        return int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) && number >= lowest && number <= highest
            ? number
            : throw new WebFormException($"{name} is no number from {lowest} to {highest}.");
    }

    /// <summary>What stands for one installation of the game.</summary>
    public string Device(string name) => CheckDevice(Text(name, 64));

    public static string CheckDevice(string device) =>
        device.Length is > 0 and <= 64 && device.All(char.IsAsciiLetterOrDigit) ? device : throw new WebFormException("That is no device.");

    public WebObject Object(string name, int longest)
    {
        try
        {
            var thing = JsonDocument.Parse(Text(name, longest), new JsonDocumentOptions { MaxDepth = 8 }).RootElement;
            return thing.ValueKind == JsonValueKind.Object
                ? new WebObject(thing, JsonSerializer.Serialize(thing)) // which reads every text in it
                : throw new WebFormException($"{name} is no object.");
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException or ArgumentException)
        {
            throw new WebFormException($"{name} cannot be read.");
        }
    }
}

/// <summary>A JSON object inside a form, read with the same care.</summary>
/// <param name="thing">What has been read.</param>
/// <param name="text">As it was sent, but for the white space.</param>
internal readonly struct WebObject(JsonElement thing, string text)
{
    public int Number(string name, int lowest, int highest) =>
        thing.TryGetProperty(name, out var member) && member.ValueKind == JsonValueKind.Number && member.TryGetInt32(out int number)
            && number >= lowest && number <= highest
            ? number
            : throw new WebFormException($"{name} is no number from {lowest} to {highest}.");

    /// <summary>Null if it isn't there.</summary>
    public string? Text(string name, int longest)
    {
        if (!thing.TryGetProperty(name, out var member) || member.ValueKind == JsonValueKind.Null)
            return null;
        return member.ValueKind == JsonValueKind.String && member.GetString() is { } words && words.Length <= longest
            ? words
            : throw new WebFormException($"{name} is no text, or too long.");
    }

    public override string ToString() => text;
}
