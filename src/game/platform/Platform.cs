namespace Cindervale;

/// <summary>What differs between the editions of the game: storage, account names, screens.</summary>
public partial class Platform : CinderBehaviour;
