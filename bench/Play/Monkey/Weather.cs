namespace Ironvale.Bench.Play;

/// <summary>Troubles the connection: spells of slow responses, and outages that the retries either bridge or don't.</summary>
internal sealed class Weather(PlayHost host, Random dice, Action<string> note)
{
    /// <summary>Frames for which the game may still be reporting an outage.</summary>
    private const int AFTERMATH = 100;

    private int m_Lag;
    private int m_Frame;
    private int m_OutageEnd = -AFTERMATH;

    public bool WasCutOff => m_Frame < m_OutageEnd + AFTERMATH;

    public void ChangeLag()
    {
        m_Lag = dice.GetItems([0, 0, 6, 20, 60], 1)[0];
        note($"responses take up to {m_Lag * PlayHost.FRAME:F1} s");
    }

    /// <summary>A request is retried for 15 seconds, so only the longest outages end in a new login.</summary>
    public void CutOff()
    {
        int frames = dice.Next(8) == 0 ? dice.Next(20, 600) : dice.Next(4, 7);
        host.Line.Outage = dice.Next(3) == 0 ? Outage.Requests : Outage.Responses;
        m_OutageEnd = m_Frame + frames;
        note($"lose all {host.Line.Outage} for {frames} frames");
    }

    /// <summary>The requests under way time out, as when a computer sleeps.</summary>
    public void Sleep(TimeSpan time)
    {
        note($"the clock jumps by {time}");
        m_OutageEnd = Math.Max(m_OutageEnd, m_Frame);
        host.Pass(time);
    }

    /// <summary>Call before every frame.</summary>
    public void Update()
    {
        if (++m_Frame > m_OutageEnd)
            host.Line.Outage = Outage.None;
        host.IsStalled = m_Lag > 0 && !PlayHost.IsLoading && m_Frame % m_Lag != 0;
    }
}
