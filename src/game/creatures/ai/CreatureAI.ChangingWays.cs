namespace Cindervale;

/// <summary>How one of the great strikes. Each has a pose of its own, and another answer.</summary>
public enum WayOfTheGreat : byte
{
    /// <summary>Once, from where he stands.</summary>
    Plain,

    /// <summary>Several times, from the hero's other side. Who shoots does so from far away, low, and each shot drives him back.</summary>
    Row,

    /// <summary>Out of a leap: with a run, or over the hero's head. Who shoots does so once, from above the hero, and comes down beyond him.</summary>
    Leap,

    /// <summary>Shoulder first past the hero, and from behind him. Who shoots comes close for one heavy shot, and it throws him back.</summary>
    Rush,

    /// <summary>What nobody else with his weapon can do: see <see cref="Weapon.WindUpOfFeat"/>.</summary>
    Feat,
}

// The great never strike twice running in the same way, nor from the same place. Their second blow is their feat, and from then on every third one, if there is room for it, also after a roar.
// Of the others with a blade, each third of their health begins with one that they did not have before, and after the
// first one no plain one is left: whoever has heard him roar sees at once that he strikes otherwise. Who shoots, throws or casts has no plain one at all: his first shots come in a
// row from the far end of the picture, the next one from above the hero's head, and the last, heavy one from right before him: that throws him back, and it begins anew.
// Only over a hero who sees stars does each of them still raise his weapon.
public sealed partial class CreatureAI
{
    private const float RoomToDigIn = 2.8f; // units
    private const int MostOfOneWay = 2; // running, also if nothing has come of the first
    private const int BetweenFeats = 2; // blows

    private WayOfTheGreat way, announcedWay, wayBefore, wayBeforeThat; // the first one is that of its next blow
    private int timesAnnounced; // that one, running
    private bool isNewWay; // in this third, and players have not seen it yet
    private int blowsSinceFeat = BetweenFeats - 1; // his second one is the first

    internal WayOfTheGreat Way => creature.IsElite ? way : WayOfTheGreat.Plain;

    /// <summary>As players have seen it announced: what leaves his hand does so after he has chosen the next one.</summary>
    internal WayOfTheGreat WayOfBlow => creature.IsElite ? announcedWay : WayOfTheGreat.Plain;

    /// <summary>From where he stands, or comes down. Out of a pit a hero is thrown first, before any blade comes.</summary>
    private bool HasRoomForFeat => Weapon is { WindUpOfFeat: not null } weapon && visiblePlayerCreature is { body.PlaceAfterHurl: var hero } && !(weapon is MeleeWeapon && game.dungeonRoom.IsOverPit(hero)) && weapon.HasRoomForFeat(Body.IsAway ? Body.PlaceBelow.PlusY(HalfABodyOnGround) : Landing ?? Centre, hero);

    /// <summary>Unless players have ended the last two before they came.</summary>
    private bool FeatIsDue => creature.IsElite && blowsSinceFeat >= BetweenFeats && Weapon is { WindUpOfFeat: not null } && !(announcedWay == WayOfTheGreat.Feat && timesAnnounced >= MostOfOneWay);

    internal bool HasRoomToDigIn => FindNearestHero(RoomToDigIn) == null;

    /// <summary>Whatever the rules allow, there is only one from the top of a leap, and one for which he digs in.</summary>
    private bool ShootsOnce => Weapon is RangedWeapon && Way is (WayOfTheGreat.Leap or WayOfTheGreat.Rush or WayOfTheGreat.Feat);

    /// <summary>With what is new in it.</summary>
    internal void BeginChapter()
    {
        way = NextWay();
        (comesOver, isNewWay) = (false, creature.IsElite);
        if (burstsDone == 0 && Body.tell is { IsShowing: true, IsDark: false })
            (wayBeforeThat, wayBefore, announcedWay, timesAnnounced) = (wayBefore, announcedWay, way, 1); // the blow that it has only begun to announce comes in this one
    }

    /// <summary>Of those that he knows by now, the one that players have not seen for the longest time.</summary>
    private void TakeNextWay()
    {
        if (isNewWay)
            return; // the blow in which the third before has ended is only over now
        way = FeatIsDue ? WayOfTheGreat.Feat : NextWay();
        comesOver = creature.IsElite;
    }

    private WayOfTheGreat NextWay() => Body.Chapter switch
    {
        0 when Weapon is not RangedWeapon => Choose(WayOfTheGreat.Leap, WayOfTheGreat.Plain),
        1 when Weapon is not RangedWeapon => Choose(WayOfTheGreat.Row, WayOfTheGreat.Leap),
        < 2 => Choose(WayOfTheGreat.Row, WayOfTheGreat.Leap, WayOfTheGreat.Rush),
        _ => Choose(WayOfTheGreat.Rush, WayOfTheGreat.Leap, WayOfTheGreat.Row),
    };

    /// <summary>Also over his roar, and at the end of a breath.</summary>
    private void TakeFeatIfDue()
    {
        if (FeatIsDue)
            way = WayOfTheGreat.Feat;
    }

    private void CountBlowsToFeat() => blowsSinceFeat = announcedWay == WayOfTheGreat.Feat ? 0 : blowsSinceFeat + 1;

    /// <summary>The first one that is none of the last three, or of the last two, or at least not the last.</summary>
    private WayOfTheGreat Choose(params ReadOnlySpan<WayOfTheGreat> ways)
    {
        for (int remembered = 3; remembered > 0; remembered--)
        {
            foreach (var one in ways)
            {
                if (one != announcedWay && (remembered < 2 || one != wayBefore) && (remembered < 3 || one != wayBeforeThat))
                    return one;
            }
        }

        return ways[0];
    }

    /// <summary>He begins to burn. If he has lost the last two blows of that kind, he strikes in another way; where he has no room to rush, he strikes the same from where he stands.</summary>
    private void ChooseWay()
    {
        isNewWay = false;
        if (way == announcedWay && timesAnnounced >= MostOfOneWay)
            TakeNextWay();
        if (way == WayOfTheGreat.Feat && !HasRoomForFeat)
            way = NextWay();
        timesAnnounced = way == announcedWay ? timesAnnounced + 1 : 1;
        CountThreatFromThere();
    }
}
