namespace Ironvale.Engine;

/// <summary>A design value in the forms that objects may want.</summary>
public readonly record struct TunedValue(int Int, float Float, string Text);
