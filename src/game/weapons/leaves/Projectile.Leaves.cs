namespace Cindervale;

// Leaves that fly along with a shot.
public partial class Projectile
{
    /// <summary>Null for most.</summary>
    [Own] public DynamicObjectSpinner? currentProjectileShield;

    /// <param name="parentSpinner">From which the leaves come; null when the projectile is built from its record.</param>
    public void CreateProjectileShield(DynamicObjectSpinner? parentSpinner)
    {
        if (currentProjectileShield != null || ProjectileStruct?.projectileShieldStruct is not { } shield)
            return;
        currentProjectileShield = DynamicObjectSpinner.Take(parentCreature: null, this);
        for (int i = 0; i < shield.fakeProjectiles.Length; i++)
        {
            Vector2? from = parentSpinner != null && i < parentSpinner.Count ? parentSpinner.PositionOfLeaf(i) : null;
            currentProjectileShield.AddLeaf(from, shield.fakeProjectiles[i]);
        }
    }

    private void LoseLeaves(bool wither)
    {
        currentProjectileShield?.ReturnToPool(wither);
        currentProjectileShield = null;
    }
}

public partial class ProjectileStruct
{
    /// <summary>Leaves fly along from now on. Each shot takes them once.</summary>
    /// <param name="fakeProjectileID">Only leaves so far.</param>
    /// <param name="total">How many.</param>
    /// <param name="parentSpinner">From which they come; null if they are just there.</param>
    public void AttachProjectileShield(FakeProjectileID fakeProjectileID, byte total, DynamicObjectSpinner? parentSpinner = null)
    {
        if (projectileShieldStruct != null)
            return;
        projectileShieldStruct = new ProjectileShieldStruct(fakeProjectileID, total);
        projectile?.CreateProjectileShield(parentSpinner);
    }
}
