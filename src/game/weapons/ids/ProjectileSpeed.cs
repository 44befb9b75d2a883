namespace Cindervale;

public enum ProjectileSpeed : byte
{
    Default = 0,
    Slow = 1,
    Fast = 2,
}

public static class ProjectileSpeeds
{
    extension(ProjectileSpeed speed)
    {
        /// <summary>Of the usual speed.</summary>
        public float Factor => speed switch
        {
            ProjectileSpeed.Slow => 0.5f,
            ProjectileSpeed.Fast => 1.5f,
            _ => 1f,
        };
    }
}
