namespace Cindervale;

public abstract partial class Gib
{
    private const float Torque = 0.1f;

    /// <summary>Thrown up, and away from where the blow came from if it was a part of something.</summary>
    /// <param name="fromPosition">Where the blow came from.</param>
    /// <param name="parentVelocity">Of what it was a part of.</param>
    /// <param name="parentPosition">Where that stood.</param>
    /// <param name="extraYForce">Ignored unless positive.</param>
    public void Fly(Vector2 fromPosition, Vector2 parentVelocity, Vector2 parentPosition, float extraYForce)
    {
        if (thisRigidbody is not { } body)
            return;
        var chance = game.seedFactory_generic;
        float x, turn;
        if (VelocityInheritsFromParent)
        {
            int away = Math.Sign(parentPosition.X - fromPosition.X);
            x = parentVelocity.X + (away == 0 ? 0f : away * VelocityXMultiplier * chance.GetRandomFloat(1f, 2f));
            turn = -away * Torque;
        }
        else
        {
            x = VelocityXMultiplier * chance.GetRandomFloat(-2f, 2f);
            turn = x > 0f ? Torque : -Torque;
        }

        float y = VelocityYMultiplier * chance.GetRandomFloat(4f, 6f) + Math.Max(0f, extraYForce);
        body.Velocity = new Vector2(x, y);
        if (CanRotate && turn != 0f)
            body.ApplyTurningImpulse(turn);
    }
}
