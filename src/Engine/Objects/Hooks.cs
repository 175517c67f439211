namespace Ironvale.Engine;

/// <summary>The hooks that run every tick or frame.</summary>
[Flags]
internal enum Hooks
{
    None = 0,
    EachTick = 1,
    EachFrame = 2,
    AfterFrame = 4,
}
