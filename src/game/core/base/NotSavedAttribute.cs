namespace Cindervale;

/// <summary>
/// On a public field of a record that starts anew whenever the record is read. Everything else must be in the record's bytes, because a run is
/// always played on records that were read back; a test looks after that.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotSavedAttribute : Attribute;
