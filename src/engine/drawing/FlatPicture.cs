namespace Cindervale.Engine;

/// <summary>A picture that holds its breath: air, and before it one shape of all that is solid or lives. Light, dust, letters and furniture in it are not drawn. A sprite that flashes with all its strength keeps that colour.</summary>
/// <param name="Air">In place of all up to <paramref name="LastOfAir"/>.</param>
/// <param name="Shape">Of all that lies between the two layers.</param>
/// <param name="FirstInColour">From here on, everything is drawn as always.</param>
public readonly record struct FlatPicture(Color Air, Color Shape, SortingLayer LastOfAir, SortingLayer FirstInColour);
