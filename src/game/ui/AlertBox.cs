namespace Cindervale;

/// <summary>The one dialog that tells or asks the player something important.</summary>
public sealed partial class AlertBox : CinderBehaviour;
