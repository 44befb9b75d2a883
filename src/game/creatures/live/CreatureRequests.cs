namespace Cindervale;

/// <summary>What players, the AI and other machines want of a body in this frame. All of it is forgotten when the frame ends.</summary>
public struct CreatureRequests
{
    public bool jump;
    public bool interact;
    public bool quickHealIsDown;

    /// <summary>Attack was pressed, or is repeated because it is held.</summary>
    public bool attackIsDown;

    /// <summary>Attack was really pressed.</summary>
    public bool attackIsDown_LEGIT;

    public bool attackIsDown_forHoldToAttackOption;
    public bool attackIsHeld;
    public bool network_attackIsDown;

    // A jump that began on another machine.
    public bool jump_receivedFromNetwork;
    public Vector2 jump_receivedFromNetwork_velocity;
    public Vector2 jump_receivedFromNetwork_worldPosition;

    /// <summary>What the hand threw away no longer strikes; everything else still holds.</summary>
    public void ForgetAttack()
    {
        attackIsDown = attackIsDown_LEGIT = attackIsDown_forHoldToAttackOption = false;
        attackIsHeld = network_attackIsDown = false;
    }
}
