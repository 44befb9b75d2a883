namespace Cindervale;

/// <summary>What stays of a player when a run is over: scores, progress, looks.</summary>
public sealed partial class Account : CinderClass;
