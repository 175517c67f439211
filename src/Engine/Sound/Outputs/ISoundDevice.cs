namespace Ironvale.Engine;

/// <summary>An audio output device. All calls come from one dedicated thread.</summary>
internal interface ISoundDevice
{
    /// <summary>Stereo frames per block.</summary>
    int BlockFrames { get; }

    /// <summary>Tries to open a device; returns false if there isn't one.</summary>
    bool Open();

    void Close();

    /// <summary>Whether it can accept another block.</summary>
    bool NeedsSamples { get; }

    void Feed(ReadOnlySpan<float> stereo);
}
