using System.Globalization;

namespace Cindervale;

/// <summary>
/// One step of a calculation, for debug reports. Rebuilds write many and hardly anybody reads them, so the text is only made for those who do.
/// </summary>
public readonly struct AlterantLogEntry
{
    private readonly string reason;
    private readonly Alterant? alterant;
    private readonly float number;
    private readonly float secondNumber;
    private readonly uint total;

    internal AlterantLogEntry(
        AlterantField field, AlterantOperation operation, uint value, uint total, string reason, float number, float secondNumber, Alterant? alterant)
    {
        (Field, Operation, Value) = (field, operation, value);
        (this.total, this.reason, this.number, this.secondNumber, this.alterant) = (total, reason, number, secondNumber, alterant);
    }

    public AlterantField Field { get; }
    public AlterantOperation Operation { get; }
    public uint Value { get; }

    public string Reason
    {
        get
        {
            string text = string.Format(CultureInfo.InvariantCulture, reason, number, secondNumber, Value, alterant);
            return Operation == AlterantOperation.Add ? $"{text}. Adjusted value: {total}" : text;
        }
    }
}
