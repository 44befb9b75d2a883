/*
 * Steps of drinking in order: holding, raising and lowering each end in a pause before disposal.
 */
namespace Cindervale;

public enum DrinkingPotionState : byte
{
    Null = 0,
    Holding = 1,
    PauseAfterHolding = 2,
    Raising = 3,
    PauseAfterRaising = 4,
    Lowering = 5,
    PauseAfterLowering = 6,
    Disposing = 7,
}
