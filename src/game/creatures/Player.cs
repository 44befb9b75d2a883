namespace Cindervale;

/// <summary>Somebody who plays on this machine, or the system player, who drives the menus when nobody plays.</summary>
public sealed partial class Player : CinderBehaviour;
