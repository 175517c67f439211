namespace Ironvale.Bench.Play;

/// <summary>One sitting of the scripted player by requests alone, in the order of <see cref="Visit"/>.</summary>
internal sealed class QuickVisit(Desk desk, DayRecord today, Odds odds)
{
    private readonly QuickBuilder m_Builder = new(desk, today);
    private readonly QuickFighter m_Fighter = new(desk, today, odds);
    private readonly QuickCollector m_Collector = new(desk);
    private readonly QuickAlly m_Ally = new(desk);
    private readonly QuickShopper m_Shopper = new(desk);

    /// <param name="leaving">The player stays until then at most for the builder; everything else is done however long it takes.</param>
    /// <param name="returning">The start of the next visit.</param>
    /// <param name="battles">How often the player attacks.</param>
    public void Play(long leaving, long returning, int battles)
    {
        m_Builder.Collect();
        m_Collector.TakeGifts();
        m_Collector.OpenCrates(returning - leaving);
        m_Builder.Work(leaving: desk.Now, returning: leaving);

        m_Fighter.BuyAreas();
        for (int battle = 0; battle < battles; battle++)
            m_Fighter.Fight();

        m_Ally.Visit();
        m_Collector.TakeEventRewards();
        m_Collector.TakeTaskRewards();
        m_Shopper.Shop();
        m_Collector.OpenCrates(returning - leaving);
        m_Collector.ImproveCards();
        m_Builder.Work(leaving, returning);
        if (m_Builder.InWork == null)
            today.Idle.Add("builder");
    }
}
