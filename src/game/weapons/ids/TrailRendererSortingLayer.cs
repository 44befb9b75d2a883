/*
 * Names the sorting layer of a trail; zero names none.
 */
namespace Cindervale;

public enum TrailRendererSortingLayer : byte
{
    Null = 0,
    WeaponTrailRenderer = 1,
}
