namespace Cindervale;

// Companions of a live creature whose work belongs to others.

/// <summary>Plays back what somebody once pressed.</summary>
public sealed partial class InputActionRecordPlayer : CinderBehaviour;
