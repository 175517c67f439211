using System.Diagnostics;

namespace Ironvale.Engine;

/// <summary>
/// Feeds the audio device from a dedicated thread, so that slow frames cause no dropouts. Without a device, sounds advance silently and
/// opening it is retried periodically.
/// </summary>
internal sealed class DeviceOutput : ISoundOutput
{
    private const int PAUSE_MS = 4;

    /// <summary>
    /// Counted in polls rather than wall-clock time: after the machine wakes from sleep, the device needs a moment but is not lost.
    /// </summary>
    private const int MAX_IDLE_POLLS = 2000 / PAUSE_MS;

    private static readonly TimeSpan s_Retry = TimeSpan.FromSeconds(10);

    private readonly Mixer m_Mixer;
    private readonly ISoundDevice m_Device;
    private readonly float[] m_Block;
    private readonly Thread m_Thread;
    private volatile bool m_Away;
    private volatile bool m_Closing;

    public DeviceOutput(Mixer mixer, ISoundDevice device)
    {
        m_Mixer = mixer;
        m_Device = device;
        m_Block = new float[2 * device.BlockFrames];
        m_Thread = new Thread(Work) { Name = "Sound", IsBackground = true, Priority = ThreadPriority.AboveNormal };
        m_Thread.Start();
    }

    public void Advance(float seconds, bool away) => m_Away = away;

    public void Dispose()
    {
        m_Closing = true;
        m_Thread.Join();
    }

    private void Work()
    {
        for (bool lostBefore = false; !m_Closing; lostBefore = true)
        {
            if (m_Device.Open())
            {
                Feed();
                m_Device.Close();
                lostBefore = false;
            }

            if (!lostBefore && !m_Closing)
                Host.Post(() => Log.Warning("There is no sound device; continuing without sound."));

            RunInSilence();
        }
    }

    /// <summary>Returns when the device stops accepting samples.</summary>
    private void Feed()
    {
        for (int idle = 0; !m_Closing && idle < MAX_IDLE_POLLS; idle++, Thread.Sleep(PAUSE_MS))
        {
            while (m_Device.NeedsSamples)
            {
                if (m_Away)
                    m_Block.AsSpan().Clear();
                else
                    m_Mixer.Mix(m_Block);

                m_Device.Feed(m_Block);
                idle = 0;
            }
        }
    }

    private void RunInSilence()
    {
        var clock = new FrameClock();
        long start = Stopwatch.GetTimestamp();
        for (long last = start; !m_Closing && Stopwatch.GetElapsedTime(start) < s_Retry; Thread.Sleep(PAUSE_MS))
        {
            long now = Stopwatch.GetTimestamp();
            int frames = clock.Take(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            if (!m_Away)
                m_Mixer.Skip(frames);

            last = now;
        }
    }
}
