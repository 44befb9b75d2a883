namespace Cindervale;

/// <summary>What happened between the start of the program and its end.</summary>
public sealed partial class Session : CinderBehaviour
{
    public static Session Global { get; internal set; } = null!;

    public override void OnCreated() => Global = this;

    public override void OnDestroyed()
    {
        if (Global == this)
            Global = null!;
    }

    public void LogAction(SessionActionID action) { }
}
