namespace Ironvale.Engine;

/// <summary>The phases of a frame in which routines are resumed.</summary>
internal enum FramePhase
{
    None,
    Tick,
    Frame,
    FrameEnd,
}
