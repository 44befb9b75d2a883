namespace Cindervale;

// What a creature does on the machine that steers it, it does everywhere.

/// <summary>What these messages have in common: they are about a creature that may have left.</summary>
internal static class CreatureMessages
{
    /// <summary>Its body in the scene, if it is there.</summary>
    public static CreatureBody? BodyOf(this GameStruct run, NetID creatureNetID) =>
        run.netIDDatabase.GetCreatureStruct(creatureNetID)?.creature is { body: { } body } creature && creature.Exists() && body.Exists() ? body : null;

    /// <summary>What is new in it must appear. While a room is built, everything that belongs there still comes by itself.</summary>
    public static bool Shows(this GameStruct run, NetID roomNetID) =>
        run == game.currentGameStruct && roomNetID == run.currentDungeonRoomNetID && game is { PlayerIsRompingThroughDungeon: true, dungeonRoom.IsReady: true };

    /// <summary>His machine is gone and says nothing more: nobody walks on, hides behind his shield or helps somebody up for ever.</summary>
    public static void LetGoOfEverything(this CreatureStruct hero)
    {
        hero.movementDirection = Direction.None;
        if (hero.creature is not { body: { } body } creature || !creature.Exists())
            return;
        body.pendingMovementDirection = Direction.None;
        body.network_attackIsHeld = false;
        creature.CurrentShield?.Lower();
        creature.RemoveCreatureState(CreatureStateID.RevivingCreature);
    }

    /// <summary>An enemy that somebody looks at must not leap about; it only follows when it is out of sight.</summary>
    public static bool MayBeMoved(this CreatureBody body) => body.BelongsToAPlayer || !body.IsCompletelyVisible(checkUiObstruction: false);

    /// <summary>
    /// Slow lines bring several words at once: a jump that still waits for its frame begins here, or it would take the creature back to where it was.
    /// </summary>
    public static void MoveTo(this CreatureBody body, Vector2 position)
    {
        if (body.LeavesPicture) // whoever leads him now has never heard of it, or he would say nothing: else he would be gone for ever here
        {
            body.ComeDownAt(position);
            return;
        }

        body.BeMovedTo(position);
        body.requests.jump_receivedFromNetwork_worldPosition = position;
    }
}

public sealed class NetworkMessage_MakeCreatureFaceDirection : NetworkMessage<NetworkCreatureDirectionStruct>
{
    protected override void Apply(NetworkCreatureDirectionStruct it, GameStruct run)
    {
        if (run.BodyOf(it.A) is not { } body)
            return;
        if (it.B == Direction.East)
            body.flipper.FlipEast(Flipper.Duration);
        else if (it.B == Direction.West)
            body.flipper.FlipWest(Flipper.Duration);
    }
}

public sealed class NetworkMessage_MakeCreatureJump : NetworkMessage<NetworkStruct_NetID_Vector2_Vector2>
{
    protected override void Apply(NetworkStruct_NetID_Vector2_Vector2 it, GameStruct run)
    {
        if (run.BodyOf(it.A) is not { } body)
            return;
        body.SetJumpTrue();
        body.requests.jump_receivedFromNetwork = true;
        body.requests.jump_receivedFromNetwork_velocity = it.C;
        body.requests.jump_receivedFromNetwork_worldPosition = body.MayBeMoved() ? it.B : body.Object.Position;
    }
}

public sealed class NetworkMessage_SetCreatureAttackState : NetworkMessage<NetworkCreatureAttackStateStruct>
{
    protected override void Apply(NetworkCreatureAttackStateStruct it, GameStruct run)
    {
        if (run.BodyOf(it.creatureNetID) is not { } body || it.inputActionState is not (InputActionState.Up or InputActionState.Down))
            return;
        body.requests.network_attackIsDown = body.network_attackIsHeld = it.inputActionState == InputActionState.Down;
        if (body.network_attackIsHeld)
            body.creature!.CurrentWeapon?.SetWeaponSeed(it.seed);
    }
}

/// <summary>What a hero does is counted on his own machine; the server only keeps it for him.</summary>
public sealed class NetworkMessage_SetJournalPage : NetworkMessage<NetworkStruct_JournalPage, NetworkStruct_Null>
{
    protected override void Apply(NetworkStruct_Null it, GameStruct run) { }
}

public sealed class NetworkMessage_SetCreatureMovementState : NetworkMessage<NetworkCreatureMovementStateStruct>
{
    protected override void Apply(NetworkCreatureMovementStateStruct it, GameStruct run)
    {
        if (run.netIDDatabase.GetCreatureStruct(it.A) is not { } record)
            return;
        record.CurrentBodyWorldPosition = it.B;
        record.movementDirection = it.C;
        record.facingWest = it.C == Direction.West;
        if (run.BodyOf(it.A) is not { } body)
            return;
        body.pendingMovementDirection = it.C;
        body.MoveTo(it.B);
    }
}

public sealed class NetworkMessage_SetShieldState : NetworkMessage<NetworkShieldStateStruct>
{
    protected override void Apply(NetworkShieldStateStruct it, GameStruct run)
    {
        var shield = run.BodyOf(it.A)?.creature!.CurrentShield;
        if (it.B == ShieldState.Raised)
            shield?.Raise(out _);
        else if (it.B == ShieldState.Lowered)
            shield?.Lower();
    }
}

public sealed class NetworkMessage_SetCreatureTellState : NetworkMessage<NetworkStruct_NetID_Byte_Vector2>
{
    private const byte Start = 1;
    public const byte Stop = 2;
    public const byte Struck = 3; // by a shot, or with his own weight; whoever swings goes dark by himself
    private const byte StartAnswer = 4; // nothing will stop it
    public const byte Stopped = 5; // by a hit
    public const byte LostBalance = 6; // after a blow in vain

    // One of the great begins, in another way than the plain one: two for each, and with the second, nothing will stop it.
    private const byte StartInOtherWay = 8;

    public const byte StepsIn = 16; // it is his duel now: he roars at the hero

    public const byte Gathers = 17; // he rises with a roar that throws heroes back

    public const byte LeavesPicture = 18; // he looks on from far away, until it is his turn
    public const byte ComesDown = 19; // then, there

    private const byte OutOfBreath = 20; // from here on, for tenths of a second

    // From here on, hundredths of a second until the blow.
    private const byte Coming = 64;
    private const byte Held = 128;

    internal static byte Begin(WayOfTheGreat way, bool isSure) =>
        way == WayOfTheGreat.Plain ? isSure ? StartAnswer : Start : (byte)(StartInOtherWay + 2 * ((byte)way - 1) + (isSure ? 1 : 0));

    public static byte BlowIn(float seconds, bool isHeld) => (byte)((isHeld ? Held : Coming) + MathF.Round(MathF.Min(seconds * 100f, Held - Coming - 1f)));

    public static byte BreathesFor(float seconds) => (byte)(OutOfBreath + MathF.Round(MathF.Min(seconds * 10f, Coming - OutOfBreath - 1f)));

    protected override void Apply(NetworkStruct_NetID_Byte_Vector2 it, GameStruct run)
    {
        if (run.BodyOf(it.A) is not { } body)
            return;
        if (it.B is LeavesPicture or ComesDown)
        {
            body.creature!.ai.HearOfDuel(looksOn: it.B == LeavesPicture, stepsIn: false);
            if (it.B == LeavesPicture)
                body.LeavePicture();
            else
                body.ComeDownAt(it.C);
            return;
        }

        if (it.B is Start or StartAnswer)
            body.creature!.ai.StartTell(sendNetworkMessage: false, isSure: it.B == StartAnswer);
        else if (it.B is >= StartInOtherWay and < StepsIn)
            body.creature!.ai.StartTell(sendNetworkMessage: false, isSure: it.B % 2 != 0, (WayOfTheGreat)Math.Min((it.B - StartInOtherWay) / 2 + 1, (int)WayOfTheGreat.Feat));
        else if (it.B == Stop)
            body.creature!.ai.StopTell(sendNetworkMessage: false);
        else if (it.B == Struck && body.IsBoulder)
            body.ShakeFloor();
        else if (it.B == Struck)
            body.creature!.ai.GoDark();
        else if (it.B == Stopped)
            body.creature!.BeStoppedElsewhere();
        else if (it.B == LostBalance)
            body.creature!.ai.LoseBalance();
        else if (it.B == StepsIn)
            body.creature!.ai.HearOfDuel(looksOn: false, stepsIn: true);
        else if (it.B == Gathers)
            body.motion.RoarIn(0f);
        else if (it.B >= Coming)
            body.creature!.ai.ExpectBlow(it.B % Coming / 100f, isHeld: it.B >= Held);
        else if (it.B >= OutOfBreath)
            body.creature!.ai.Pant((it.B - OutOfBreath) / 10f);
        body.MoveTo(it.C);
    }
}

public sealed class NetworkMessage_AffectCreatureWithCreatureState : NetworkMessage<NetworkStruct_NetID_UShort_Float>
{
    protected override void Apply(NetworkStruct_NetID_UShort_Float it, GameStruct run)
    {
        var id = (CreatureStateID)it.B;
        if (run.BodyOf(it.A)?.creature is { } creature && !creature.StateStackContains(id) && db.GetCreatureStateByID(id) is { } state)
            CreatureState.AffectCreature(state, creature, it.C);
    }
}

public sealed class NetworkMessage_MakeCreatureExclaim : NetworkMessage<NetworkStruct_NetID_Byte_Vector2>
{
    protected override void Apply(NetworkStruct_NetID_Byte_Vector2 it, GameStruct run)
    {
        if (run.BodyOf(it.A) is not { } body)
            return;
        var direction = (Direction)it.B;
        body.MoveTo(it.C);
        body.FlipTowardsPositionX(it.C.X + (direction == Direction.East ? 2f : direction == Direction.West ? -2f : 0f));
        body.Exclaim(direction, hops: !body.motion.IsYetToEnter);
    }
}

public sealed class NetworkMessage_SetCreaturePosition : NetworkMessage<NetworkStruct_NetID_Vector2>
{
    protected override void Apply(NetworkStruct_NetID_Vector2 it, GameStruct run)
    {
        if (run.BodyOf(it.A) is not { } body || !body.MayBeMoved())
            return;
        body.MoveTo(it.B);
        body.creature!.Object.Active = true; // somebody who has just joined
    }
}

public sealed class NetworkMessage_SetCreatureRotationAndAngularVelocity : NetworkMessage<NetworkStruct_NetID_Float_Float_Vector2_Vector2>
{
    protected override void Apply(NetworkStruct_NetID_Float_Float_Vector2_Vector2 it, GameStruct run)
    {
        if (run.BodyOf(it.A) is not { } body)
            return;
        var rigidbody = body.thisRigidbody;
        body.MoveTo(it.E);
        body.Object.Angle = it.B;
        (rigidbody.Spin, rigidbody.Velocity) = (it.C, it.D);
    }
}

public sealed class NetworkMessage_SetCreatureAIState : NetworkMessage<NetworkStruct_NetID_Byte>
{
    protected override void Apply(NetworkStruct_NetID_Byte it, GameStruct run)
    {
        if (run.netIDDatabase.GetCreatureStruct(it.A) is { } record && Enum.IsDefined((CreatureAIState)it.B))
            record.creatureAIState = (CreatureAIState)it.B;
    }
}
