namespace Ironvale.Rules;

/// <summary>Camera bounds by the name of their zone.</summary>
public sealed class TopDownCameraDB : DataBase<TopDownCameraData, string>;
