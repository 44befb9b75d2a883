/*
 * Saves the running heals of a ticker and reads them back through one table of numbered fields,
 * which serves both directions.
 */
namespace Cindervale;

public sealed partial class HealthPotionTicker
{
    /// <summary>
    /// The timer is written only while something heals, since without heals there is no next tick
    /// to wait for. Restoring it keeps the rest of the current wait.
    /// </summary>
    private static readonly RecordFields<HealthPotionTicker> fields = new()
    {
        { 1, static it => it.heals, byte.MaxValue, static (to, heal) => heal.AddBytesToWriter(to), static from => new HealthPotionHeal(from) },
        {
            2, static it => it.heals.Count > 0, static (it, to) => it.timer.TimerData.AddBytesToWriter(to),
            static (it, from) => it.timer.ImportTimerData(from.GetTimerData())
        },
    };

    public bool IsWorthAddingToWriter => HasActiveHeals;

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    public HealthPotionTicker(DataReader reader) => fields.Read(this, reader);
}
