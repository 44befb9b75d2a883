namespace Cindervale;

/// <summary>
/// The mark that pops up over a foe that has seen somebody, and then serves the next one. Of several at once only the first one's is seen, and none over those who wait in a fight: it says
/// that somebody comes, and not how many are there.
/// </summary>
public sealed class CreatureExclamation : CinderBehaviour
{
    // Seconds.
    private const float EnlargingDuration = 0.15f;
    private const float ShowingDuration = 0.65f;
    private const float FadingOutDuration = 0.15f;

    private const float AirBelow = 0.55f; // units: it hangs on its middle, and horns end below it
    private const float AirAboveBar = 0.68f;
    private const float Size = 1.15f;
    private const float BesideBody = 0.5f; // units
    private const float AroundHeroes = 0.35f; // units by which fur and ears stand out
    private const float StraightAbove = 0.3f; // units aside

    public CreatureBody creatureBody = null!;
    public Sprite spriteRenderer = null!;
    public readonly Timer timer = new();
    [Own] public CreatureExclamationState state;
    private float side; // of its foe: -1 west, 1 east, 0 above him

    public static CreatureExclamation Make()
    {
        var thing = new SceneObject("Exclamation", game.idleSigns, active: false);
        return thing.Add(new CreatureExclamation { spriteRenderer = thing.Add(new Sprite { Picture = Pictures.Get("ui/exclamation") }) });
    }

    public void Hang(CreatureBody body)
    {
        creatureBody = body;
        Object.SetParent(body.Object, keepWorldPlacement: false);
        spriteRenderer.SortingLayer = body.BelongsToAPlayer ? SortingLayers.WorldMarks : SortingLayers.MarksOfFoes;
    }

    public void DoExclamation()
    {
        (creatureBody.BelongsToAPlayer ? db.heroNoticesSound : creatureBody.profile.exclamationSoundProfile)?.PlaySoundEffect();
        Object.Active = true;
        side = 0f;
        spriteRenderer.Enabled = creatureBody.inCrowd is not { Waits: true } && !SomebodyWasFirst;
        Enter(CreatureExclamationState.Enlarging, EnlargingDuration);
        Late();
    }

    private void Enter(CreatureExclamationState newState, float seconds)
    {
        state = newState;
        timer.SetNewDuration(seconds);
    }

    // After everybody has moved, or it would lag behind its head.
    public override void Late()
    {
        Object.Position = FindPlace();
        float done = timer.PercentageDoneSmoothStep;
        Object.LocalScale = new Vector2((state == CreatureExclamationState.Enlarging ? done * Size : Size) * game.gameCamera.Distance);
        spriteRenderer.Tint = Color.White.WithAlpha((state == CreatureExclamationState.FadingOut ? 1f - timer.PercentageDoneSmoothStep : 1f) * game.fightWatch.LoudnessAt(Object.Position));
        if (state == CreatureExclamationState.Showing && creatureBody.tell is { IsOver: true })
            Enter(CreatureExclamationState.FadingOut, FadingOutDuration);
        if (!timer.IsDone)
            return;
        switch (state)
        {
            case CreatureExclamationState.Enlarging:
                Enter(CreatureExclamationState.Showing, ShowingDuration);
                break;
            case CreatureExclamationState.Showing:
                Enter(CreatureExclamationState.FadingOut, FadingOutDuration);
                break;
            default:
                creatureBody.HideExclamation();
                break;
        }
    }

    private bool SomebodyWasFirst
    {
        get
        {
            foreach (var foe in db.faction_dark.creaturesOnScreen)
            {
                if (foe.Exists() && foe.body is { ShowsExclamation: true } body && body != creatureBody)
                    return true;
            }

            return false;
        }
    }

    public bool IsSeen => state != CreatureExclamationState.Null && spriteRenderer.Enabled;

    /// <summary>Beside the head once a hero stands on it, or it would hide his face. There it stays: it does not hop to and fro with him.</summary>
    private Vector2 FindPlace()
    {
        var above = creatureBody.ExclamationPointPosition.PlusY(AirBelow);
        if (creatureBody.eliteHealthbar is { IsRunning: true } bar)
            above.Y = MathF.Max(above.Y, bar.Object.Position.Y + AirAboveBar);
        var bounds = creatureBody.ColliderBounds;
        if (side == 0f)
            side = SideAwayFromHeroes(above, bounds.Centre.X);
        return side == 0f ? above : new Vector2(bounds.Centre.X + side * (bounds.Width * 0.5f + BesideBody), creatureBody.eyePoint.Position.Y);
    }

    /// <summary>Below somebody straight above it is behind its back: its weapon is in front.</summary>
    private float SideAwayFromHeroes(Vector2 above, float middle)
    {
        foreach (var hero in db.faction_light.creaturesOnScreen)
        {
            if (hero is not { IsAlive: true, body: { } body } || body == creatureBody || !body.ColliderBounds.Enlarged(AroundHeroes).Contains(above))
                continue;
            float away = middle - body.CenterPointPosition.X;
            return MathF.Abs(away) > StraightAbove ? MathF.Sign(away) : creatureBody.IsFacingWest ? 1f : -1f;
        }

        return 0f;
    }

    internal void Hide()
    {
        state = CreatureExclamationState.Null;
        Object.Active = false;
        Object.SetParent(game.idleSigns, keepWorldPlacement: false);
        game.idleExclamations.Return(this);
    }
}

public sealed partial class CreatureBody
{
    /// <summary>Only while it is shown.</summary>
    private CreatureExclamation? exclamation;

    public bool HasExclamation => exclamation != null;
    public bool ShowsExclamation => exclamation is { IsSeen: true };

    private void ShowExclamation()
    {
        if (exclamation == null)
        {
            exclamation = game.idleExclamations.Take() ?? CreatureExclamation.Make();
            exclamation.Hang(this);
        }

        exclamation.DoExclamation();
    }

    public void HideExclamation()
    {
        exclamation?.Hide();
        exclamation = null;
    }
}

public sealed partial class Game
{
    internal readonly FreeList<CreatureExclamation> idleExclamations = new();
}

public enum CreatureExclamationState : byte
{
    Null = 0,
    Enlarging = 1,
    Showing = 2,
    FadingOut = 3,
}
