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

    /// <summary>His machine is gone and says nothing more: nobody walks on or hides behind his shield for ever.</summary>
    public static void LetGoOfEverything(this CreatureStruct hero)
    {
        hero.movementDirection = Direction.None;
        if (hero.creature is not { body: { } body } creature || !creature.Exists())
            return;
        body.pendingMovementDirection = Direction.None;
        body.network_attackIsHeld = false;
        creature.CurrentShield?.Lower();
    }

    /// <summary>An enemy that somebody looks at must not leap about; it only follows when it is out of sight.</summary>
    public static bool MayBeMoved(this CreatureBody body) => body.BelongsToAPlayer || !body.IsCompletelyVisible(checkUiObstruction: false);

    /// <summary>
    /// Slow lines bring several words at once: a jump that still waits for its frame begins here, or it would take the creature back to where it was.
    /// </summary>
    public static void MoveTo(this CreatureBody body, Vector2 position)
    {
        body.Object.Position = position;
        body.requests.jump_receivedFromNetwork_worldPosition = position;
    }
}

public sealed class NetworkMessage_MakeCreatureFaceDirection : NetworkMessage<NetworkCreatureDirectionStruct>
{
    protected override void Apply(NetworkCreatureDirectionStruct it, GameStruct run)
    {
        run.netIDDatabase.GetCreatureStruct(it.A)?.LookTo(it.B);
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
        record.LookTo(it.C);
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
    public const byte Start = 1;
    public const byte Stop = 2;

    protected override void Apply(NetworkStruct_NetID_Byte_Vector2 it, GameStruct run)
    {
        if (run.BodyOf(it.A) is not { } body)
            return;
        if (it.B == Start)
            body.creature!.ai.StartTell(sendNetworkMessage: false);
        else if (it.B == Stop)
            body.creature!.ai.StopTell(sendNetworkMessage: false);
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
        body.Exclaim(direction);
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
        if (run.BodyOf(it.A) is not { } body || !body.MayBeMoved())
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
