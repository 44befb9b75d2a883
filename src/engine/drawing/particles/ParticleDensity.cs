namespace Cindervale.Engine;

/// <summary>How much may glow, drift and rise beside what matters.</summary>
public enum ParticleDensity : byte { None, Low, High }
