namespace Cindervale;

/// <summary>The menu that slides over the game.</summary>
public sealed partial class CanvasMenu : CinderBehaviour;
