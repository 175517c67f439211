namespace Ironvale.Bench.Play;

/// <summary>Troubles the connection: every response is late, and outages are either bridged by the retries or not.</summary>
internal sealed class Weather(PlayHost host, Random dice, Action<string> note)
{
    /// <summary>Frames for which the game may still be reporting an outage.</summary>
    private const int AFTERMATH = 100;

    /// <summary>In frames; the longest is just short of a request's timeout.</summary>
    private const int USUAL_DELAY = (int)(3 / PlayHost.FRAME), LONGEST_DELAY = (int)(8 / PlayHost.FRAME);

    /// <summary>In frames; even an idle game gets a response more often.</summary>
    private const int LONGEST_SILENCE = (int)(30 / PlayHost.FRAME);

    private int m_Frame;
    private int m_NextResponse;
    private int m_OutageEnd;
    private int m_AftermathEnd;

    public bool WasCutOff => m_Frame < m_AftermathEnd;

    /// <summary>A request is retried for 15 seconds, so only the longest outages end in a new login.</summary>
    public void CutOff()
    {
        int frames = dice.Next(8) == 0 ? dice.Next(20, 600) : dice.Next(4, 7);
        host.Line.Outage = dice.Next(3) == 0 ? Outage.Requests : Outage.Responses;
        m_OutageEnd = m_Frame + frames;
        ExpectErrors(frames);
        note($"lose all {host.Line.Outage} for {frames} frames");
    }

    /// <summary>The requests under way time out, as when a computer sleeps.</summary>
    public void Sleep(TimeSpan time)
    {
        note($"the clock jumps by {time}");
        ExpectErrors(0);
        host.Pass(time);
    }

    /// <summary>The game learns it from the next response, and has to log in again.</summary>
    public void LogInElsewhere()
    {
        note("the account logs in on another device");
        ExpectErrors(LONGEST_SILENCE);
        host.ChangePlayer(static request => Session.Open(request.Data, request.Player.UserId, request.Now));
    }

    /// <summary>Call before every frame.</summary>
    public void Update()
    {
        if (++m_Frame > m_OutageEnd)
            host.Line.Outage = Outage.None;
        host.IsStalled = m_Frame < m_NextResponse;
        if (!host.IsStalled)
            m_NextResponse = m_Frame + 1 + (dice.Next(12) == 0 ? LONGEST_DELAY : dice.Next(USUAL_DELAY));
    }

    private void ExpectErrors(int frames) => m_AftermathEnd = Math.Max(m_AftermathEnd, m_Frame + frames + AFTERMATH);
}
