namespace Cindervale;

/// <summary>Everything about one creature that outlives its body in the scene.</summary>
public partial class CreatureStruct : NetworkedCinderClass;
