namespace Cindervale;

// Nobody who sees stars, has fallen, was stopped or has missed keeps a ball in the air: it drops where it is, hurts nobody any more, and is drawn home along the ground.
public sealed partial class Flail
{
    private const float RisesAt = 9f; // units a second, out of the ground

    private const float IsLostFor = 0.05f; // seconds
    private const float CirclesInVainFor = 0.5f; // likewise, for the great: more than it takes from one hero to the next round
    private const float Beside = 0.2f; // units between ball and hero

    private bool isLimp; // until it is back
    private Vector2 droppedTo;
    private float fallSpeed; // units a second
    private Creature? meant; // a hero for whom its owner has flashed
    private float lostFor; // seconds since it is sure to miss him

    public override void OnParentCreatureBecameStunned()
    {
        base.OnParentCreatureBecameStunned();
        Drop();
    }

    public override void OnCreatureFellOver()
    {
        base.OnCreatureFellOver();
        Drop();
    }

    /// <summary>Also in the frame in which it leaves the hand, and has no chain yet.</summary>
    private bool IsThrown => !isLimp && FlailStruct is { state: not FlailState.Null };

    /// <summary>Its owner can't throw it yet.</summary>
    public bool IsLimp => isLimp;

    public override bool CanBeTakenBack => IsThrown;
    public override void TakeBack() => Drop();

    private void Drop()
    {
        if (!IsThrown || FlailStruct is not { } record)
            return;
        record.state = FlailState.Retracting;
        (isLimp, isOnItsWay) = (true, false);
        (droppedTo, fallSpeed, pulledIn) = (look.Object.Position, 0f, 0f);
        network_retractIfNeeded |= creature is { IsControlledByDevice: true };
        StopDrawing();
        HideTrails();
        StopWarning();
    }

    /// <summary>
    /// Gold is this throw, and no later round: if he has got out of its way or behind rock, or has just been struck by somebody else, it goes into the floor beside him, and has to be drawn home.
    /// The great don't whirl theirs where it meets nobody: it drops as well, and they come from elsewhere.
    /// </summary>
    private void MissBesideHero()
    {
        if (IsHeros)
            return;
        if (next is { Whom: { } hero, InSeconds: var left } && (hero != meant || left < CreatureTell.FlashBefore + CreatureTell.PutOffBy))
        {
            (meant, lostFor) = (CreatureBody?.tell is { HasFlashed: true } ? hero : null, 0f);
            return;
        }

        lostFor += Clock.FrameDelta;
        if (meant == null)
        {
            if (IsOfGreatOne && lostFor >= CirclesInVainFor)
            {
                Drop();
                creature!.ai.DrawBallHome();
            }

            return;
        }

        if (lostFor < IsLostFor || meant is { body: { } body } && body.Exists() && MathF.Abs(look.Object.Position.X - body.CenterPointPosition.X) < body.ColliderBounds.Width * 0.5f + Reach + Beside)
            return;
        meant = null;
        if (IsOfGreatOne)
            SlamDown();
        else
            Drop();
        creature!.ai.DrawBallHome();
    }

    private void Fall(WeaponStruct_Flail record)
    {
        if (Clock.Time >= liesUntil)
            record.DecreaseChainLength(Clock.FrameDelta);
        bool isBelowGround = droppedTo.Y < rotator.Position.Y && !game.IsInRoom(droppedTo);
        fallSpeed = isBelowGround ? -RisesAt : fallSpeed + Physics.Gravity * Clock.FrameDelta;
        var place = droppedTo.PlusY(-fallSpeed * Clock.FrameDelta);
        if (fallSpeed > 0f && game.IsInRoom(droppedTo) && Physics.LineCast(droppedTo, place.PlusY(-ballCollider.Radius), Layer.Block_Bitmask).First is { } floor)
        {
            Land(floor.Point);
            (place, fallSpeed) = (droppedTo, 0f);
        }

        var way = place - rotator.Position;
        if (way.Length() > record.chainLength)
            place = rotator.Position + Vector2.Normalize(way) * record.chainLength;
        droppedTo = place;
        way = rotator.Parent!.ToLocal(place) - rotator.LocalPosition;
        rotator.LocalAngle = Turn.AngleOf(way) - 90f;
        ShowChain(way.Length());
        MeetStone(record);
    }
}
