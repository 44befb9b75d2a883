namespace Cindervale;

// Whoever fights but doesn't strike yet looks like it: on guard, each in the way of his weapon, and no two in step. None of it may be taken for a warning, so it
// is small and slow, stays away from how he winds up, and is gone as soon as he does. Whoever only waits stands in his guard and does nothing but breathe, until he takes over.
public sealed partial class BodyMotion
{
    // Seconds.
    private const float GoesOnGuard = 0.3f;
    private const float LeavesGuard = 0.12f;

    private const float WhileWalking = 0.75f; // of it: his legs have something else to do
    private const float WeaponOnGuard = 0.9f; // of its size: what is drawn back is larger, so one knows both apart
    private const float SettlesDown = 4f; // times as fast as on guard
    private const float Whisper = 0.35f; // loudness of his shout
    private const int Beginnings = 6; // among which he chooses
    private const float SeenTogether = 8f; // units

    private static readonly Vector2 sizeOnGuard = new(1.05f, 0.88f);

    private const string TakesOver = "takesOver";
    private const string Pants = "pants", Gloats = "gloats"; // one of the great, over a hero whom he has struck down

    private Motion? guard;
    private bool crouches; // in that
    private float guardTime; // seconds into it; it begins anew at its end
    private float onGuard; // 0 to 1
    private bool hasDecided;

    private float ShareOfGuard => onGuard * float.Lerp(1f, WhileWalking, stride);

    private float ShareOfCrouch => crouches ? ShareOfGuard : 0f;

    /// <summary>It fights, and nothing of its own is on the way.</summary>
    private bool IsWaiting => IsIdle && creatureBody is { inCrowd: not null, creature.ai: { IsFighting: true } or { HasNowhereToGo: true } or { IsAboutToEnter: true } };

    private bool IsIdle => isSeen && creatureBody is { IsBoss: false, profile.IsFlyer: false, isGrounded: true, tell: not { IsSeen: true } }
        && creatureBody.creature is { IsIncapacitated: false, CurrentWeapon: not { IsBusySwinging: true } } && !recoil.IsRunning && !beaten.IsRunning;

    /// <summary>Degrees, from how he carries his weapon.</summary>
    private float WeaponTurnedOnGuard => guard == null ? 0f
        : towers > 0f ? float.Lerp(guard.At("weapon", guardTime, rest: 0f), Raised("weapon", usual: 0f), towers) * ShareOfGuard
        : float.Lerp(guard.At("weapon", guardTime, rest: 0f) * ShareOfGuard, entrance?.At("weapon", entranceTime, rest: 0f) ?? 0f, ShareOfEntrance);

    /// <summary>He is the next one who fights: he leaps up where he stands, and shouts.</summary>
    internal void TakeOver()
    {
        Play(TakesOver);
        creatureBody.profile.exclamationSoundProfile?.PlaySofter(Whisper * game.fightWatch.LoudnessAt(creatureBody.CenterPointPosition));
    }

    private void BeOnGuard(ref Pose pose)
    {
        if (creatureBody.BelongsToAPlayer)
        {
            Rejoice(ref pose);
            return;
        }

        string stance = ChooseStance();
        bool waits = IsWaiting && (onGuard == 0f || guard!.Name == stance || entrance != null && creatureBody.creature.ai is { IsOutOfBreath: false, Mocks: false });
        if (waits && onGuard == 0f)
            GoOnGuard(Motion.Get(stance));

        onGuard = Math.Clamp(onGuard + (waits ? Clock.FrameDelta / (IsYetToEnter ? LeavesGuard : GoesOnGuard) : -Clock.FrameDelta / LeavesGuard), 0f, 1f);
        hasEntered |= creatureBody.tell is { Threatens: true };
        Decide(waits);
        if (onGuard == 0f)
        {
            towers = windsUpFrom = 0f;
            EndEntrance();
            return;
        }

        bool isStill = creatureBody.inCrowd!.Waits && guard!.Name != Pants;
        if (isStill)
            guardTime = guardTime < guard!.Length * 0.5f ? MathF.Max(0f, guardTime - SettlesDown * Clock.FrameDelta) : (guardTime + SettlesDown * Clock.FrameDelta) % guard.Length;
        else
            guardTime = (guardTime + Clock.FrameDelta) % guard!.Length;
        guard.Apply(ref pose, guardTime, ShareOfGuard * (1f - ShareOfEntrance) * (1f - towers));
        pose.Stretch *= Vector2.Lerp(Vector2.One, sizeOnGuard, ShareOfCrouch * (1f - ShareOfEntrance));
        Enter(ref pose, waits);
        TowerOverDazed(ref pose);
    }

    private string ChooseStance()
    {
        var (ai, weapon) = (creatureBody.creature.ai, creatureBody.creature.CurrentWeapon?.row);
        return ai.IsOutOfBreath && !ai.Mocks ? ai.Gloats ? Gloats : Pants
            : ai.IsFighting || ai.IsAboutToEnter ? weapon?.guard ?? WeaponRow.AnyGuard : "isBored";
    }

    /// <summary>Begins as far as can be from where others of his kind are in it.</summary>
    private void GoOnGuard(Motion wanted)
    {
        guard = wanted;
        if (wanted.Name == Gloats)
        {
            (crouches, guardTime) = (false, 0f);
            return;
        }

        crouches = wanted.Name == (creatureBody.creature.CurrentWeapon?.row.guard ?? WeaponRow.AnyGuard);
        float first = creatureBody.CreatureNetID.ushortValue * 0.618f, farthest = -1f;
        for (int i = 0; i < Beginnings; i++)
        {
            float beginning = (first + (float)i / Beginnings) % 1f * wanted.Length, nearest = wanted.Length;
            foreach (var friend in db.faction_dark.creaturesOnScreen)
            {
                if (!friend.Exists() || friend.body?.motion is not { onGuard: > 0f } other || other == this || other.guard != wanted
                    || Vector2.Distance(friend.body.CenterPointPosition, creatureBody.CenterPointPosition) > SeenTogether)
                {
                    continue;
                }

                float between = MathF.Abs(other.guardTime - beginning);
                nearest = MathF.Min(nearest, MathF.Min(between, wanted.Length - between));
            }

            if (nearest > farthest)
                (farthest, guardTime) = (nearest, beginning);
        }
    }

    private void Decide(bool waits)
    {
        bool decides = onGuard > 0f && (creatureBody.tell is { IsSeen: true } || waits && creatureBody.creature.ai.IsAboutToThreaten);
        if (decides && !hasDecided && towers == 0f && !Plays(TakesOver))
            Play("decides");
        hasDecided = decides;
    }
}
