namespace Ironvale.Engine;

/// <summary>The moments of a frame at which routines go on.</summary>
internal enum FramePhase
{
    None,
    Tick,
    Frame,
    FrameEnd,
}
