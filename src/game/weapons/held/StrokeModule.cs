namespace Cindervale;

/// <summary>One stroke of a long weapon: raised, brought down, held there, taken back. Angles in degrees, upright is 0; times in seconds.</summary>
/// <param name="idle">How it is carried.</param>
/// <param name="up">Before it comes down.</param>
/// <param name="down">At the end.</param>
public sealed record Stroke(float idle, float up, float down)
{
    public required float goingUp { get; init; }
    public required float goingDown { get; init; }
    public float restTime { get; init; }
    public required float returningToIdle { get; init; }
}

/// <summary>
/// Moves scythe and staff, whose strokes take their time. Whoever presses again late in a stroke gets another one right after it: the body keeps that wish, and
/// presses anew in each frame until it is granted.
/// </summary>
public abstract class StrokeModule(Weapon weapon, SceneObject pose, Stroke stroke) : CinderClass
{
    protected readonly Timer timer = new();

    protected StrokeState State { get; private set; }
    protected Stroke Stroke => stroke;

    /// <summary>Between these places on the body the hand moves it.</summary>
    protected abstract (SceneObject Idle, SceneObject Up, SceneObject Down) PointsOf(CreatureBody body);

    /// <summary>A stroke begins. False if it must not.</summary>
    protected abstract bool Begin(Creature wielder, CreatureBody body);

    protected virtual void OnIsUp(CreatureBody body) { }
    protected virtual void OnIsComingDown(Creature wielder, CreatureBody body) { }
    protected abstract void OnIsDown(Creature wielder);

    /// <summary>Whether it may be taken back.</summary>
    protected abstract bool HasRested(Creature wielder, CreatureBody body);

    protected virtual float AngleOnWayDown(float done) => float.Lerp(stroke.up, stroke.down, done);

    public bool IsBusySwinging => State is StrokeState.GoingUp or StrokeState.GoingDown or StrokeState.Down;

    /// <returns>A stroke has begun: each counts as one attack, however long it was wished for.</returns>
    public bool OnCreatureAttackIsDown()
    {
        if (weapon is not { creature: { } wielder, CreatureBody: { } body })
            return false;
        if (IsBusySwinging)
        {
            body.attackAgain |= State == StrokeState.Down || State == StrokeState.GoingDown && timer.PercentageDone >= 0.5f;
            return false;
        }

        if (!Begin(wielder, body))
            return false;
        Enter(StrokeState.GoingUp, stroke.goingUp);
        weapon.row.attackSound?.PlaySoundEffect();
        OnWeaponUpdate();
        return true;
    }

    public void OnWeaponUpdate()
    {
        if (weapon is not { creature: { } wielder, CreatureBody: { } body })
            return;
        var (idle, up, down) = PointsOf(body);
        float done = timer.PercentageDoneSmoothStep;
        switch (State)
        {
            case StrokeState.GoingUp:
                Pose(idle, up, done, float.Lerp(stroke.idle, stroke.up, done));
                if (!timer.IsDone)
                    return;
                Enter(StrokeState.GoingDown, stroke.goingDown);
                OnIsUp(body);
                break;
            case StrokeState.GoingDown:
                Pose(up, down, done, AngleOnWayDown(done));
                OnIsComingDown(wielder, body);
                if (!timer.IsDone)
                    return;
                Enter(StrokeState.Down, stroke.restTime);
                OnIsDown(wielder);
                break;
            case StrokeState.Down:
                if (!HasRested(wielder, body))
                    return;
                Enter(StrokeState.ReturningToIdle, stroke.returningToIdle);
                break;
            case StrokeState.ReturningToIdle:
                Pose(down, idle, done, float.Lerp(stroke.down, stroke.idle, done));
                if (timer.IsDone)
                    State = StrokeState.Idle;
                break;
        }
    }

    /// <summary>The nearest foe before its owner; on other machines the one whom his own has found.</summary>
    /// <param name="wielder">Its owner.</param>
    /// <param name="body">Of its owner.</param>
    /// <param name="mustBeSeen">Also on other machines, where both may stand a little elsewhere.</param>
    protected static Creature? FindTarget(Creature wielder, CreatureBody body, bool mustBeSeen)
    {
        if (device.isOnline && !wielder.IsControlledByDevice)
            return wielder.GetAimTarget_Creature(0, targetMustBeInFront: mustBeSeen, requiresLineOfSight: mustBeSeen);
        var target = Get.NearestCreature(
            wielder, body.eyePoint.Position, wielder.OpposingFaction, mustBeInFront: true, requiresLineOfSight: true, exclude: null,
            excludeKittens: true, CreatureList.Auto, checkUiObstruction: true);
        wielder.creatureStruct.SetAimTargets(target, null, sendToServerIfNeeded: true, out _);
        return target is { body: { } targetBody } && targetBody.Exists() ? target : null;
    }

    private void Enter(StrokeState next, float seconds)
    {
        State = next;
        timer.SetNewDuration(seconds);
    }

    private void Pose(SceneObject from, SceneObject to, float way, float angle)
    {
        pose.Position = Vector2.Lerp(from.Position, to.Position, way);
        pose.LocalAngle = angle;
    }

    public virtual void ResetPositionAndRotation()
    {
        if (weapon.CreatureBody is { } body)
            pose.Position = PointsOf(body).Idle.Position;
        pose.LocalAngle = stroke.idle;
    }

    /// <summary>Whoever takes it next begins anew.</summary>
    public virtual void ResetAllStates() => State = StrokeState.Idle;
}

public enum StrokeState : byte
{
    Idle = 0,
    GoingUp = 1,
    GoingDown = 3,
    Down = 4,
    ReturningToIdle = 5,
}
