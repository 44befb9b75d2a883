namespace Cindervale;

/// <summary>Where something is to appear.</summary>
/// <param name="position">In the world; only for <see cref="SpawnPositionMode.CustomWorldPosition"/>.</param>
public readonly record struct SpawnPositionBlob(SpawnPositionMode mode, Vector2 position)
{
}
