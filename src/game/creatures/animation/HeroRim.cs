namespace Cindervale;

/// <summary>
/// Lets a hero be found at once in any crowd, and beside a friend: he stands before it with all that he holds, in a thin light of his own. While he plays alone and nobody is
/// near or shoots at him, it is hardly seen, but in rooms of his own colours. Around whoever has fallen it comes and goes, until somebody helps him up, and shines
/// through his helper. So it does where the dark at a way out swallows a friend, and through a blade that comes down, but never through a friend who stands: he is whole. Of two
/// heroes in one place, whoever fights or was just helped up stands before the other; where one is seen over the head of the other, the lower one does.
/// </summary>
public sealed class HeroRim : CinderBehaviour
{
    private const float FriendRadius = 1.6f; // units: they overlap
    private const float Duration = 0.3f; // seconds
    private const float StaysForward = 0.6f; // seconds: two who strike in turn don't change places with each blow
    private const float SeenAfterRevival = 2f; // seconds: he is nearly dead, and looks for himself where his helper stands
    private const float FoesAreNear = 3.2f; // units
    private const int FewFoes = 1, ManyFoes = 4; // so near
    private const float GrowsFor = 0.5f; // seconds
    private const float Pulse = 4.5f; // radians a second
    private const float Far = 1.25f; // of the usual size of the picture: friends who part are small in it, and are found by their light

    // Units.
    private const float CalmWidth = 0.03f;
    private const float Width = 0.07f, WidthInCrowd = 0.095f; // less than any flame
    private const float WidthOverHelper = 0.04f; // whose face is seen
    private const float WidthOnCouch = 0.125f; // each looks for his own from afar
    private const float DarkAround = 0.06f; // beyond his light: nobody who burns beside him swallows him

    private const float ShadeBesideFriends = 1.7f; // around the light: it parts him from whoever fights behind him
    private const float InWarmRooms = 0.6f; // orange fur before orange stone

    internal const int BeforeThreats = short.MaxValue; // in their layer

    private static readonly Color calmColor = Color.Hex("#4a4468");

    private CreatureBody body = null!;
    private PuppetRim rim = null!, outline = null!;
    private SortGroup group = null!;
    private SortGroup? face; // before a foe who burns in the same place
    private int foeBeforeIn = -2; // frame
    private float strength = -1f, shining;
    private float crowd; // 0 to 1: so many foes are around him
    private float cameForwardAt = float.NegativeInfinity; // game time

    /// <summary>By which players know who is who.</summary>
    public Color Color
    {
        get;
        set
        {
            field = value;
            body.creature.CurrentWeapon?.EnableAppropriateElementContainer(); // his magic has it, too
        }
    } = db.couchCoopPlayerProfile_singleplayer.heroOutlineColor;

    public static void AddTo(SceneObject root, CreatureBody body)
    {
        body.rim = root.Add(new HeroRim
        {
            body = body,
            group = root.Add(new SortGroup { LiftedTo = SortingLayers.Heroes, GrowsAbout = body.profile.PointOfGrowth }),
            face = body.puppet![PuppetPart.Head]?.Add(new SortGroup { LiftedTo = SortingLayers.BeforeHeroes, SortingOrder = BeforeThreats, Enabled = false }),
            rim = body.puppet.Object.Add(new PuppetRim { SortingLayer = SortingLayers.Wall }), // behind all that he holds
            outline = body.puppet.Object.Add(new PuppetRim { SortingLayer = SortingLayers.Outlines, ShinesThrough = true, Enabled = false }),
        });
    }

    /// <summary>He fights: a friend in the same place steps behind him.</summary>
    /// <param name="isStruck">That is seen at once; whoever strikes waits until his friend does nothing of the kind.</param>
    public void ComeForward(bool isStruck)
    {
        if (isStruck || FindFriend(FriendRadius, isFighting: true) == null)
            cameForwardAt = MathF.Max(cameForwardAt, Clock.Time);
    }

    /// <summary>Whatever his helper does meanwhile.</summary>
    public void ComeForwardAfterRevival() => cameForwardAt = Clock.Time + SeenAfterRevival;

    public bool IsBehind(HeroRim? other) => other != null && other.group.IsBefore(group);

    public override void Frame()
    {
        bool stands = body.CreatureStruct.IsAlive;
        // Whoever lies on the floor, and friends on other machines, never hide one's own hero.
        group.SortingOrder = !stands ? -1 : !body.creature.player.Exists() || FindFriend(FriendRadius) is { } friend && StandsBehind(friend) ? 0 : 1;
        group.LiftedTo = body.FightsInWayOut ? SortingLayers.HeroesInDarkness : SortingLayers.Heroes;
        float wished = !stands ? 0.75f + 0.25f * MathF.Sin(Clock.Time * Pulse)
            : game.IsCouchCoop || IsInCrowd || game.gameCamera.Distance > Far ? 1f : RoomIsWarm ? InWarmRooms : 0f;
        if (body.creature.CurrentWeapon is { } weapon)
            weapon.look.NotOn = weapon is Bow && !body.creature.IsIncapacitated ? null : body.headRenderer; // a blade is as large as his face; a bow is thin
        float step = Clock.FrameDelta / Duration;
        ShineThrough(step);
        float foes = Math.Clamp((CountFoesNear() - FewFoes) / (float)(ManyFoes - FewFoes), 0f, 1f);
        crowd = Math.Clamp(foes, crowd - Clock.FrameDelta / GrowsFor, crowd + Clock.FrameDelta / GrowsFor);
        strength = strength < 0f ? wished : Math.Clamp(wished, strength - step, strength + step);
        rim.Width = float.Lerp(CalmWidth, WidthInSight, strength);
        rim.Color = Color.Blend(calmColor, Color, strength);
        (rim.ShellColor, rim.Shell) = (rim.Haze, DarkAround * strength);
        rim.Shade = strength * (game.IsCouchCoop ? ShadeBesideFriends : float.Lerp(1f, ShadeBesideFriends, crowd));
    }

    private bool StandsBehind(HeroRim friend) => body.IsSeenAbove(friend.body) || !friend.body.IsSeenAbove(body) && friend.cameForwardAt > cameForwardAt;

    private void ShineThrough(float step)
    {
        bool stands = body.CreatureStruct.IsAlive, isBehindFriend = stands && FindFriend(FriendRadius, asSeen: true) is { } friend && friend.group.IsBefore(group);
        // By whoever helps him up, or by the dark.
        bool isHidden = !stands || game.dungeonRoom.LeadsOut(body.CenterPointPosition);
        float wished = game.currentGameStruct.IsCoop && body.Object.ActiveInTree && isHidden ? 1f : 0f;
        shining = isBehindFriend ? 0f : Math.Clamp(wished, shining - step, shining + step);
        if (HasFoeBefore)
            shining = 1f;
        else
            ComeBeforeFoe(false);
        ShowOutline();
    }

    private bool HasFoeBefore => Clock.FrameNumber - foeBeforeIn <= 1;

    private void ShowOutline()
    {
        bool stands = body.CreatureStruct.IsAlive;
        outline.Enabled = shining > 0f;
        float width = stands ? WidthInSight : WidthOverHelper;
        (outline.Width, outline.Shade, outline.Color) = (width * shining, shining, Color);
    }

    private float WidthInSight => game.IsCouchCoop ? WidthOnCouch : float.Lerp(Width, WidthInCrowd, crowd);

    /// <summary>For this frame: a foe who burns in the same place comes before him, but not before his face and his shield.</summary>
    public void ShineThroughFoe()
    {
        if (!body.CreatureStruct.IsAlive || FindFriend(FriendRadius, asSeen: true) is { } friend && friend.group.IsBefore(group))
            return;
        foeBeforeIn = Clock.FrameNumber;
        shining = 1f;
        ShowOutline();
        ComeBeforeFoe(true);
    }

    private void ComeBeforeFoe(bool does)
    {
        face?.Enabled = does;
        body.creature.CurrentShield?.beforeFoe.Enabled = does;
    }

    private int CountFoesNear()
    {
        int foes = 0;
        foreach (var foe in db.faction_dark.creaturesOnScreen)
            foes += IsWithin(FoesAreNear, foe, asSeen: false) ? 1 : 0;
        return foes;
    }

    private static bool RoomIsWarm => game.dungeonRoom is { scenery.Rock: var rock } && rock.R > 1.5f * rock.B;

    private bool IsInCrowd => game.fightWatch.IsOnOrNear || FindFriend(FriendRadius) != null;

    /// <returns>Whoever of those so near has come forward last.</returns>
    /// <param name="asSeen">Their figures may stand beside each other, though their bodies are in one place.</param>
    private HeroRim? FindFriend(float radius, bool isFighting = false, bool asSeen = false)
    {
        HeroRim? found = null;
        float after = isFighting ? MathF.Max(cameForwardAt, Clock.Time - StaysForward) : float.NegativeInfinity;
        foreach (var friend in db.faction_light.creaturesOnScreen)
        {
            if (friend != body.creature && friend is { BelongsToAPlayer: true, body.rim: { } rim } && IsWithin(radius, friend, asSeen)
                && (found == null ? !isFighting || rim.cameForwardAt > after : rim.cameForwardAt > found.cameForwardAt))
            {
                found = rim;
            }
        }

        return found;
    }

    private bool IsWithin(float radius, Creature other, bool asSeen) =>
        other.Exists() && other.body.Exists() && Vector2.DistanceSquared(PlaceOf(other.body, asSeen), PlaceOf(body, asSeen)) < radius * radius;

    private static Vector2 PlaceOf(CreatureBody hero, bool asSeen) => hero.CenterPointPosition + (asSeen ? hero.glider.Way : Vector2.Zero);
}
