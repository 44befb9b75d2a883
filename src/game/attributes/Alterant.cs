namespace Cindervale;

/// <summary>
/// The base of everything that changes the numbers of a creature or a trap. It never pushes a value anywhere: it answers questions, and answers
/// to most of them that it changes nothing.
/// </summary>
public partial class Alterant : CinderClass;
