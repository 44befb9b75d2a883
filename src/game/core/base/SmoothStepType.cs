namespace Cindervale;

public enum SmoothStepType : byte { Single = 0, Double = 1 }
