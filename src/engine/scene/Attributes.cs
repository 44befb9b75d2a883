namespace Cindervale.Engine;

/// <summary>
/// A public field that a copy does not take over from its template: state of play, pools, "has been set up" flags. On a type: no
/// field of that type is ever copied.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class OwnAttribute : Attribute;

/// <summary>A private field that a copy takes over all the same, such as the field behind a property.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CopiedAttribute : Attribute;

/// <summary>Something loaded or authored that copies share with their template: pictures, sounds, fonts, curves.</summary>
public interface IShared;
