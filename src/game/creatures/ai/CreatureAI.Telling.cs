namespace Cindervale;

// In an online run, only the machine that leads a foe knows when he strikes: whose turn it is, how far he has to go. It tells the others as soon as his flame
// begins to climb, and again if the blow is put off.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float Noticeable = 0.1f;
    private const float BetweenWords = 0.1f;

    // As all machines know it.
    private float blowAt = float.PositiveInfinity; // game time
    private float heldAt = float.NaN; // seconds before the blow: he waits for his turn
    private float pantsUntil = float.NegativeInfinity; // game time, as the machine that leads him has said

    private float toldAt = float.NegativeInfinity;
    private float before; // seconds, a frame ago

    private float SecondsAsTold => float.IsNaN(heldAt) ? MathF.Max(blowAt - Clock.Time, 0f) : heldAt;

    /// <summary>Each frame.</summary>
    internal void UpdateTell(CreatureTell tell)
    {
        tell.SecondsLeft = tell.IsShowing ? SecondsUntilBlow : float.PositiveInfinity;
        LetFirstOneBurn(tell);
        if (tell.Threatens)
            threatenedAt = Clock.Time; // while others come first, nobody sees it
        if (device.IsOffline || Body.profile.IsFlyer || Weapon is null or Flail) // flyers and flails announce themselves wherever they are seen
            return;
        if (Weapon.SecondsUntilBlow != null)
            ForgetBlow(); // it comes now
        else if (!device.HasAIAuthority && SecondsAsTold < CreatureTell.FlameDuration)
            tell.WarnAgain();
        else if (device.HasAIAuthority && tell.IsBurning && !IsKnown(SecondsToTell(tell)) && Clock.Time - toldAt > BetweenWords)
            TellOthers(SecondsToTell(tell), isHeld: tell.GivesWay || tell.SecondsLeft >= before);
        before = tell.SecondsLeft;
    }

    /// <summary>While others come first, nobody sees a flame on any machine.</summary>
    private static float SecondsToTell(CreatureTell tell) => tell.GivesWay ? MathF.Max(tell.SecondsLeft, CreatureTell.FlameDuration) : tell.SecondsLeft;

    /// <summary>As far as the flame shows it.</summary>
    private bool IsKnown(float seconds)
    {
        float told = MathF.Min(SecondsAsTold, CreatureTell.FlameDuration), now = MathF.Min(seconds, CreatureTell.FlameDuration);
        return told == now || told < CreatureTell.FlameDuration && MathF.Abs(told - now) <= Noticeable;
    }

    private void TellOthers(float seconds, bool isHeld)
    {
        toldAt = Clock.Time;
        ExpectBlow(seconds, isHeld);
        SendTellState(NetworkMessage_SetCreatureTellState.BlowIn(seconds, isHeld), sendNetworkMessage: true);
    }

    /// <param name="isHeld">He stays that far from it until something else is said.</param>
    public void ExpectBlow(float seconds, bool isHeld) => (blowAt, heldAt) = (Clock.Time + seconds, isHeld ? seconds : float.NaN);

    public void Pant(float seconds) => pantsUntil = Clock.Time + seconds;

    /// <summary>After a shot; whoever swings does so by himself.</summary>
    public void GoDark()
    {
        ForgetBlow();
        Body.tell?.GoDark();
    }

    private void ForgetBlow() => ExpectBlow(float.PositiveInfinity, isHeld: false);

    private void SendTellState(byte state, bool sendNetworkMessage)
    {
        if (sendNetworkMessage && device.IsHostOrCaptain && !Body.LeavesPicture) // what he threw before may still strike somebody, but nobody is to look for him there
            Others.Hear(Network.message_setCreatureTellState, new(creature.NetID, state, Body.PlaceInRoom));
    }
}
