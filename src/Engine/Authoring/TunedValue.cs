namespace Ironvale.Engine;

/// <summary>A design value in each of the types a target may need.</summary>
public readonly record struct TunedValue(int Int, float Float, string Text);
