namespace Cindervale;

// Whoever has to wait while one of the great fights leaves the picture in one leap, straight up before whatever hangs there, and comes down again when it is his turn. Meanwhile nothing meets him.
// Whoever only changes his ground comes back at once, somebody small as well.
// Under a roof he breaks through it: he is not seen in the rock, and stones fly where he goes in and comes out.
// Where he will come down, a mark fills until he is there, in his own duel from his crouch on, and stones trickle from the roof.
public sealed partial class CreatureBody
{
    // Seconds.
    private const float CrouchesFor = 0.3f, CrouchesInDuel = 0.12f;
    internal const float FallsInFor = 0.4f;

    private const float SpeedOfLeapOut = 32f, SpeedOfLanding = 12f; // units a second

    // Units.
    private const float OverPicture = 26f, OverRoom = 400f;
    private const float ClearOfDuel = 10f; // nobody who stands in it sees him up there
    private const float FallsInFrom = 16f, MeetsFloorFrom = 0.4f; // above it: the rest is a fall like any other

    private const float OverFloor = 1f; // where he may already stand in a step

    private const float BetweenTrickles = 0.11f; // seconds

    private float leapsOutSince, fallsInSince = float.PositiveInfinity; // game time
    private float roof; // units over the floor
    private Vector2? willLandAt; // told ahead
    private float tricklesAt; // game time
    private bool comesBackAtOnce;

    /// <summary>From his crouch until he is down again.</summary>
    internal bool IsAway { get; private set; }

    /// <summary>On his way through a roof.</summary>
    internal bool IsInRoof { get; private set; }

    internal bool LeavesPicture => IsAway && float.IsPositiveInfinity(fallsInSince);

    internal bool FallsIn => IsAway && !LeavesPicture;

    /// <summary>He is seen as a small dark shape behind all others, or no more.</summary>
    internal bool LeavesFight => LeavesPicture && !comesBackAtOnce;

    private float SecondsToCrouch => comesBackAtOnce ? CrouchesInDuel : CrouchesFor;

    /// <summary>Nobody sees him, and he may come back.</summary>
    internal bool IsOutOfPicture => LeavesPicture && Clock.Time - leapsOutSince > SecondsToCrouch + (comesBackAtOnce ? ClearOfDuel : OverPicture) / SpeedOfLeapOut;

    /// <summary>The floor from which he has leapt, or to which he falls.</summary>
    internal Vector2 PlaceBelow { get; private set; }

    /// <summary>Where he is in the room. That is kept and told: whoever finds him again finds him on his floor.</summary>
    internal Vector2 PlaceInRoom => IsAway ? PlaceBelow : Object.Position;

    /// <param name="comesBackAtOnce">He only goes elsewhere in his own fight.</param>
    /// <param name="willLandAt">There, if he knows it already.</param>
    internal void LeavePicture(bool comesBackAtOnce = false, Vector2? willLandAt = null)
    {
        if (LeavesPicture)
            return;
        this.comesBackAtOnce = comesBackAtOnce || !creature.IsElite; // who is small is as fast, whatever he leaves for
        (this.willLandAt, tricklesAt) = (willLandAt, Clock.Time);
        (PlaceBelow, leapsOutSince, fallsInSince) = (PlaceInRoom, Clock.Time, float.PositiveInfinity); // on a slow line, he may still be falling
        Object.Position = PlaceBelow;
        (roof, IsInRoof) = (FindRoof(PlaceBelow), false);
        MeetNothing(true);
        motion.ComeIntoFightAgain();
        motion.Play("crouches");
    }

    internal void ComeDownAt(Vector2 place)
    {
        (PlaceBelow, fallsInSince, Object.Position) = (place, Clock.Time, place);
        (roof, IsInRoof) = (FindRoof(place), true);
        willLandAt = IsGreat ? place : null;
        MeetNothing(true);
        FollowLeap();
    }

    private static float FindRoof(Vector2 place) => Physics.LineCast(place.PlusY(OverFloor), place.PlusY(FallsInFrom), Layer.Block_Bitmask).First is { } rock ? rock.Point.Y - place.Y : float.PositiveInfinity;

    /// <summary>For this frame.</summary>
    private void TellWhereHeComesDown()
    {
        if (willLandAt is not { } place)
            return;
        float whole = FallsInFor + (comesBackAtOnce ? CrouchesInDuel + ClearOfDuel / SpeedOfLeapOut : 0f);
        float left = LeavesPicture ? MathF.Max(FallsInFor, whole - (Clock.Time - leapsOutSince)) : FallsInFor - (Clock.Time - fallsInSince);
        float top = FindRoof(place);
        LeapWarning.ShowFall(this, place, MathF.Min(top, FallsInFrom), 1f - left / whole);
        if (Clock.Time < tricklesAt || float.IsPositiveInfinity(top))
            return;
        tricklesAt = Clock.Time + BetweenTrickles;
        game.particles.Play("roofTrickles", place.PlusY(top));
    }

    private void BreakThroughRoof(float height)
    {
        if (IsInRoof == height > roof)
            return;
        IsInRoof = !IsInRoof;
        if (!float.IsPositiveInfinity(roof))
            game.particles.Play("greatBreaksRoof", PlaceBelow.PlusY(roof));
    }

    /// <summary>At once, since something slays him that reaches everybody, or another machine says so.</summary>
    internal void ReturnToRoom()
    {
        if (!IsAway)
            return;
        Object.Position = PlaceBelow;
        MeetNothing(false);
    }

    private void MeetNothing(bool value)
    {
        IsAway = value;
        IsInRoof &= value;
        thisRigidbody.Velocity = Vector2.Zero;
        thisRigidbody.Kind = value ? BodyKind.Kinematic : BodyKind.Dynamic;
        mainCollider.Enabled = !value;
        if (Object.Get<CreaturePositionFixer>() is { } fixer)
            fixer.Enabled = !value; // it would bring him back
    }

    private void FollowLeap()
    {
        float falls = Clock.Time - fallsInSince, rises = (Clock.Time - leapsOutSince - SecondsToCrouch) * SpeedOfLeapOut;
        if (falls >= FallsInFor)
        {
            Object.Position = PlaceBelow.PlusY(MeetsFloorFrom);
            MeetNothing(false);
            thisRigidbody.Velocity = new Vector2(0f, -SpeedOfLanding);
            if (IsGreat)
            {
                game.particles.Play("greatBlowLands", PlaceBelow);
                game.FeelBlast(PlaceBelow);
            }
            else
            {
                game.EmitDustClouds(PlaceBelow, this);
            }
        }
        else if (falls >= 0f)
        {
            float height = float.Lerp(FallsInFrom, MeetsFloorFrom, falls / FallsInFor);
            Object.Position = PlaceBelow.PlusY(height);
            BreakThroughRoof(height);
        }
        else if (rises > 0f)
        {
            if (Object.Position == PlaceBelow)
                game.EmitDustClouds(PlaceBelow, this);
            Object.Position = PlaceBelow.PlusY(rises < OverPicture ? rises : OverRoom);
            BreakThroughRoof(rises);
            mainCollider.Enabled = rises >= OverPicture; // all who ask where he is hear that he is far away
        }

        if (IsAway)
            TellWhereHeComesDown();
    }
}
