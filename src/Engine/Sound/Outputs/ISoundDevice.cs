namespace Ironvale.Engine;

/// <summary>The machine's loudspeaker. All calls come from one thread of their own.</summary>
internal interface ISoundDevice
{
    /// <summary>How many stereo frames are handed over at a time.</summary>
    int BlockFrames { get; }

    /// <summary>Tries to get hold of a device; false when there is none.</summary>
    bool Open();

    void Close();

    /// <summary>Whether it has room for another block.</summary>
    bool NeedsSamples { get; }

    void Feed(ReadOnlySpan<float> stereo);
}
