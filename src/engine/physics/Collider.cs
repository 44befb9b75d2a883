namespace Cindervale.Engine;

/// <summary>A shape that bodies bump into and queries find.</summary>
public abstract class Collider : Component;
