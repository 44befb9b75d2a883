namespace Cindervale;

// A storm of one of the great comes straight down, as broad as a hero, and strikes at once whoever stands there.
public sealed partial class LightningBoltGroup
{
    private const float StaysFromAbove = 0.07f; // seconds longer than any other
    private const float WidthFromAbove = 0.62f, ThinFromAbove = 0.16f, AsideFromAbove = 0.5f; // units
    private const int BoltsFromAbove = 3;
    private static readonly Color heartFromAbove = Color.Hex("#fffdf0");

    private bool isFromAbove;

    /// <param name="weapon">With which it was called.</param>
    /// <param name="from">Where it leaves the roof.</param>
    /// <param name="to">The floor below.</param>
    /// <param name="width">Units: whoever is touched by that is struck.</param>
    /// <param name="seed">Every machine draws the same stroke.</param>
    /// <param name="struck">Who has been hurt by the same storm: it spares them from then on.</param>
    internal static void Fall(Weapon weapon, Vector2 from, Vector2 to, float width, int seed, List<Creature> struck)
    {
        if (weapon.creature is not { creatureStruct.AlterantTracker: { } tracker })
            return;
        var group = Begin(null, weapon, from, null, seed, null, null, tracker.projectileSize, DamageSource.Generic, null, tracker);
        group.isFromAbove = true;
        group.ShowFall(to);
        group.StrikeBelow(Box.Around((from + to) * 0.5f, new Vector2(width, from.Y - to.Y)), struck);
        group.ShakeFloor(to);
        group.SetState_WaitingToFadeOut();
    }

    /// <summary>One broad bolt, and thin ones that wind around it.</summary>
    private void ShowFall(Vector2 to)
    {
        var from = Object.Position;
        for (int i = 0; i < BoltsFromAbove; i++)
        {
            float aside = i == 0 ? 0f : seedFactory.GetRandomFloat(-AsideFromAbove, AsideFromAbove);
            var (top, foot) = (from.PlusX(aside), to.PlusX(-aside));
            Show(top, Turn.AngleOf(foot - top), Vector2.Distance(top, foot), burns: true);
            var arc = bolts[shownBolts - 1].Arc;
            (arc.Color, arc.Core, arc.Edge, arc.Glow, arc.Width) = (CreatureTellProfile.now.Core, heartFromAbove, CreatureTellProfile.now.Edge, StrengthAsItStrikes, i == 0 ? WidthFromAbove : ThinFromAbove);
            (arc.SortingLayer, arc.SortingOrder) = (SortingLayers.MarksOfFoes, ContactShapes.BehindShapes);
        }

        boltsOfWay = shownBolts;
    }

    private void StrikeBelow(in Box place, List<Creature> struck)
    {
        hitCreatures.Clear();
        foreach (var collider in Physics.InBox(place, Layer.Creature_Bitmask))
        {
            if (collider.Creature is { IsAlive: true } creature && creature != Wielder && CanTouch(creature) && !hitCreatures.Contains(creature) && !struck.Contains(creature))
                hitCreatures.Add(creature);
        }

        foreach (var creature in hitCreatures)
        {
            if (Strike(creature, creature.body!.CenterPointPosition with { Y = place.Max.Y }))
                struck.Add(creature);
        }
    }

    private void ShakeFloor(Vector2 floor)
    {
        game.particles.Play("stormStrikes", floor);
        db.decalGroup_scorchMarks.CreateDecal(floor, out _);
        game.FeelBlast(floor);
    }
}
