/*
 * Changes maximum health and base attack power and records each change as a log entry, so that the
 * list ends with the number that holds. Set and Add work out the new total and hand it to Modify,
 * which writes number and entry together.
 */
namespace Cindervale;

// Health and base attack power keep a list of how they came about.
public sealed partial class AlterantTracker
{
    public readonly List<AlterantLogEntry> logEntries_maxHealth = [];
    public readonly List<AlterantLogEntry> logEntries_baseAttackPower = [];

    public string BaseAttackPower_DebugInfoOnly => baseAttackPower.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// Empties the lists but leaves both numbers as they are.
    /// </summary>
    public void ClearLogEntries()
    {
        logEntries_maxHealth.Clear();
        logEntries_baseAttackPower.Clear();
    }

    /// <param name="reason">{0} and {1} stand for the two numbers, {2} for the value, {3} for the alterant.</param>
    private void Set(AlterantField field, uint value, string reason, float number = 0f, float secondNumber = 0f) =>
        Modify(field, AlterantOperation.Set, value, value, reason, number, secondNumber, null);

    /// <inheritdoc cref="Set"/>
    private void Add(AlterantField field, uint value, string reason, Alterant? alterant = null)
    {
        // Adding zero leaves no entry, whereas Set records a zero too. With maxHealth at 100,
        // adding 15 logs value 15 and total 115.
        if (value != 0)
            Modify(field, AlterantOperation.Add, value, (field == AlterantField.MaxHealth ? maxHealth : baseAttackPower) + value, reason, 0f, 0f, alterant);
    }

    private void Modify(
        AlterantField field, AlterantOperation operation, uint value, uint total, string reason, float number, float secondNumber, Alterant? alterant)
    {
        var entry = new AlterantLogEntry(field, operation, value, total, reason, number, secondNumber, alterant);
        // Whatever is not MaxHealth counts as base attack power, so a third field would need a
        // branch here and in Add.
        if (field == AlterantField.MaxHealth)
        {
            maxHealth = total;
            logEntries_maxHealth.Add(entry);
        }
        else
        {
            baseAttackPower = total;
            logEntries_baseAttackPower.Add(entry);
        }
    }
}
