using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees the colours of foes as players do, picture by picture, and finds each place in which they say something else than what comes.</summary>
internal sealed class FlameWatch
{
    // Seconds.
    private const float LongestPose = 0.3f; // wound up, without any colour
    private const float LongestFlame = 1.5f; // without a blow
    private const float StillTheSame = 0.6f; // warning, however long it was out
    private const float Remembers = 2.5f;

    private const float FallsBy = 0.3f; // of the way up: so much is seen
    private const float Gold = 2f, Line = 0.01f;
    private const float Near = 12f; // units

    private static readonly string[] faults = ["short", "back", "pose", "long"];

    private sealed class Foe(Creature creature)
    {
        public readonly Creature creature = creature;
        public readonly CreatureStruct record = creature.creatureStruct;
        public readonly List<(float Heat, bool IsStopped, char Why)> seen = []; // of each frame since it has struck
        public float sinceBlow = float.PositiveInfinity, posed, burnt;
    }

    private readonly List<Foe> foes = [];

    /// <summary>What was wrong, and a line that shows it.</summary>
    public readonly List<(string Fault, string Story)> finds = [];

    public int Blows { get; private set; }

    /// <summary>The end of a row of a table.</summary>
    public override string ToString() => $"{Blows} | {string.Join(" | ", faults.Select(fault => finds.Count(find => find.Fault == fault)))} |";

    /// <summary>After each frame.</summary>
    public void Look(int frame)
    {
        foreach (var record in Game.Global.currentGameStruct.netIDDatabase.creatureStructs.Values)
        {
            if (record is { factionID: FactionID.Dark, creature: { body: { tell.edge: not null } body } creature } && body.Exists() && !foes.Exists(foe => foe.creature == creature && foe.record == record))
                foes.Add(new Foe(creature));
        }

        foes.RemoveAll(static foe => !foe.creature.Exists() || !foe.creature.body.Exists() || foe.creature.creatureStruct != foe.record || !foe.creature.IsAlive);
        foreach (var foe in foes)
            Look(foe, frame);
    }

    private void Look(Foe foe, int frame)
    {
        var (body, tell) = (foe.creature.body!, foe.creature.body!.tell!);
        float heat = HeatOf(tell, body);
        bool strikes = tell.SecondsSinceBlow < foe.sinceBlow;
        foe.sinceBlow = tell.SecondsSinceBlow;
        bool isNear = Camera.Main!.View.Contains(body.CenterPointPosition) && Trap.DistanceOfHeroes(body.CenterPointPosition, Near) < Near;
        if (strikes)
        {
            Blows += isNear ? 1 : 0;
            if (isNear)
                Judge(foe, frame);
            foe.seen.Clear();
            foe.posed = foe.burnt = 0f;
            return;
        }

        foe.seen.Add((heat, tell.IsBursting || foe.creature.IsAffectedByStunDebuff, WhyOf(tell)));
        if (foe.seen.Count > Remembers * 60f)
            foe.seen.RemoveAt(0);
        foe.posed = isNear && heat == 0f && !foe.creature.ai.IsBloat && body.motion.IsWoundUp ? foe.posed + Clock.FrameDelta : 0f;
        if (foe.posed > LongestPose)
            Find("pose", foe, frame);
        foe.posed = foe.posed > LongestPose ? float.NegativeInfinity : foe.posed;
        foe.burnt = isNear && heat > 0f ? foe.burnt + Clock.FrameDelta : 0f;
        if (foe.burnt > LongestFlame)
            Find("long", foe, frame);
        foe.burnt = foe.burnt > LongestFlame ? float.NegativeInfinity : foe.burnt;
    }

    private void Judge(Foe foe, int frame)
    {
        int burnt = 0;
        while (burnt < foe.seen.Count && foe.seen[^(burnt + 1)].Heat > 0f)
            burnt++;
        if (burnt / 60f < WarningWatch.Least - 0.01f)
            Find("short", foe, frame);

        // From the blow back to where the warning began: it only climbs.
        float least = float.PositiveInfinity;
        int dark = 0;
        for (int i = foe.seen.Count - 1; i >= 0; i--)
        {
            var (heat, isStopped, _) = foe.seen[i];
            dark = heat == 0f ? dark + 1 : 0;
            if (isStopped || dark / 60f > StillTheSame)
                return;
            least = MathF.Min(least, heat);
            if (heat <= least + FallsBy)
                continue;
            Find("back", foe, frame);
            return;
        }
    }

    private void Find(string fault, Foe foe, int frame)
    {
        var pictures = foe.seen.TakeLast(120).Where(static (_, i) => i % 2 == 1).ToList();
        finds.Add((fault, string.Create(CultureInfo.InvariantCulture, $"{fault,-5} {frame,5} {foe.record.creatureTemplateID.ToString().Replace("Enemy_", "")}{(foe.record.isElite ? "!" : "")} {foe.record.CurrentWeaponStruct?.itemID.ToString().Replace("Weapon_", "")} {foe.record.netID} {foe.creature.ai.Way}\n          {string.Concat(pictures.Select(static one => SignOf(one.Heat, one.IsStopped)))}\n          {string.Concat(pictures.Select(static one => one.Why))}")));
    }

    private static char SignOf(float heat, bool isStopped) => isStopped ? 'x' : heat switch { 0f => '.', Line => '-', Gold => 'G', _ => (char)('0' + (int)(heat * 9.9f)) };

    private static char WhyOf(CreatureTell tell) => !tell.IsShowing ? ' ' : tell.IsDark ? 'd' : !tell.IsBurning ? 'c' : tell.GivesWay ? 'w' : !tell.Threatens ? 'f' : !tell.IsNext ? 'n' : !tell.IsSoonest ? 's' : '+';

    /// <summary>0 if nobody sees a colour, 1 when the flame has reached the top, and more for gold.</summary>
    private static float HeatOf(CreatureTell tell, CreatureBody body)
    {
        var edge = tell.edge!;
        if (!edge.Enabled || !edge.IsRunning || !body.FigureIsSeen || !tell.IsShowing || tell.IsBursting || tell.StrikesStill) // the great gather in pale air, which says nothing
            return 0f;
        return edge.Risen > 0f ? edge.Color == CreatureTellProfile.now.Edge ? Gold : MathF.Max(edge.Risen, 2f * Line) : edge.Width > 0.03f ? Line : 0f;
    }
}
