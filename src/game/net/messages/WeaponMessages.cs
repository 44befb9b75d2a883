namespace Cindervale;

// Attacks that need more than a press to look the same everywhere.

public sealed class NetworkMessage_MakeCreatureDoKatanaTeleport : NetworkMessage<NetworkStruct_NetID_Vector2_Bool>
{
    protected override void Apply(NetworkStruct_NetID_Vector2_Bool it, GameStruct run)
    {
        if (run.BodyOf(it.A)?.creature is { } creature)
            Katana.DoKatanaTeleport(creature, it.B, it.B.X + (it.C ? 5f : -5f));
    }
}

public sealed class NetworkMessage_MakeBoomerangAboutFace : NetworkMessage<NetworkStruct<NetID>>
{
    protected override void Apply(NetworkStruct<NetID> it, GameStruct run) => BoomerangOf(it.A, run)?.MakeBoomerangAboutFace();

    /// <summary>The first that somebody has in the air.</summary>
    internal static Projectile_Boomerang? BoomerangOf(NetID thrower, GameStruct run)
    {
        foreach (var record in run.netIDDatabase.projectileStructs.Values)
        {
            if (record.parentCreatureNetID == thrower && record.projectile is Projectile_Boomerang boomerang && boomerang.Exists())
                return boomerang;
        }

        return null;
    }
}

public sealed class NetworkMessage_SetCreatureAimTargets : NetworkMessage<NetworkStruct_AimTargets>
{
    protected override void Apply(NetworkStruct_AimTargets it, GameStruct run)
    {
        if (IsValid(it.targetNetID_A, run) && IsValid(it.targetNetID_B, run))
            run.netIDDatabase.GetCreatureStruct(it.creatureNetID)?.SetAimTargets(it.targetNetID_A, it.targetNetID_B, sendToServerIfNeeded: false, out _);
    }

    private static bool IsValid(NetID target, GameStruct run) => !target.HasValue || run.netIDDatabase.GetCreatureStruct(target) != null;
}

public sealed class NetworkMessage_SetNextBoomerangTarget : NetworkMessage<NetworkStruct_NetID_NetID>
{
    protected override void Apply(NetworkStruct_NetID_NetID it, GameStruct run)
    {
        if (NetworkMessage_MakeBoomerangAboutFace.BoomerangOf(it.A, run) is { } boomerang)
            boomerang.online_multishot_nextTargetNetID = it.B;
    }
}

public sealed class NetworkMessage_DoStormCloudAttack : NetworkMessage<NetworkStruct_StormCloudAttack>
{
    protected override void Apply(NetworkStruct_StormCloudAttack it, GameStruct run)
    {
        if (run.BodyOf(it.parentCreatureNetID)?.creature.currentStormCloudBehaviour is not { } cloud || !cloud.Exists())
            return;
        var first = TargetAt(0);
        cloud.Strike(first.Creature, first.Seed, TargetAt(1));

        (Creature? Creature, byte Seed) TargetAt(int index) =>
            index < it.targets.Length ? (run.BodyOf(it.targets[index].creatureNetID)?.creature, it.targets[index].seed) : default;
    }
}
