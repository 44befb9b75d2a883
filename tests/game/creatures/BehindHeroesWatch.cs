using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Sees how much of whoever is about to strike stands behind heroes, picture by picture.</summary>
internal sealed class BehindHeroesWatch
{
    private const float MuchOfHim = 0.3f;
    private const float AtArmsLength = 4f; // units
    private const int Blink = 6; // frames

    private sealed record Spell(CreatureStruct Foe, int Since)
    {
        public int last;
        public float most;
        public string story = "";
    }

    private readonly List<Spell> spells = [];
    private int burning, hidden, fought, foughtHidden; // frames
    private float shares;

    /// <summary>The end of a row of a table: how much of him that is on an average, and in how many pictures it is nearly a third or more; and in how many it is of one of the great, whatever he does, while a hero is at him.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{100f * shares / Math.Max(1, burning):0.0} % | {100f * hidden / Math.Max(1, burning):0.0} % | {100f * foughtHidden / Math.Max(1, fought):0.0} % |");

    /// <summary>After each frame.</summary>
    public void Look(int frame)
    {
        var heroes = Game.Global.activeHumanPlayers.Select(static player => player.creature?.body).OfType<CreatureBody>().Where(static body => body.Exists() && body.CreatureStruct.IsAlive).ToArray();
        foreach (var foe in Database.Global.faction_dark.creaturesOnScreen)
        {
            if (!foe.Exists() || foe is not { IsAlive: true, body: { } body } || !body.Exists() || !body.FigureIsSeen)
                continue;
            bool burns = body.tell is { Threatens: true }, isFought = foe.IsElite && Array.Exists(heroes, hero => Vector2.Distance(hero.CenterPointPosition, body.CenterPointPosition) < AtArmsLength);
            if (!burns && !isFought)
                continue;
            float share = HeapWatch.ShareIn(heroes, body);
            fought += isFought ? 1 : 0;
            foughtHidden += isFought && share >= MuchOfHim ? 1 : 0;
            if (!burns)
                continue;
            burning++;
            shares += share;
            if (share < MuchOfHim)
                continue;
            hidden++;
            var spell = spells.Find(spell => spell.Foe == foe.creatureStruct && frame - spell.last < Blink);
            if (spell == null)
                spells.Add(spell = new(foe.creatureStruct, frame));
            spell.last = frame;
            if (share <= spell.most)
                continue;
            spell.most = share;
            spell.story = string.Create(CultureInfo.InvariantCulture, $"{foe.creatureStruct.creatureTemplateID}{(foe.IsElite ? "!" : "")} {100f * share:0} % at {frame}, {string.Join(", ", heroes.Select(hero => $"{hero.CenterPointPosition - body.CenterPointPosition} {100f * HeapWatch.ShareIn([hero], body):0}"))} aside {body.glider.Aside:0.0}");
        }
    }

    /// <summary>Who, when, and for how long.</summary>
    public IEnumerable<string> Story => spells.Select(static spell => $"{spell.Since}-{spell.last} {spell.story}");
}
