namespace Ironvale.Bench.Play;

/// <summary>One sitting of the scripted player, from the start of the game to leaving it.</summary>
internal sealed class Visit(Controls controls, DayRecord today)
{
    private readonly Builder m_Builder = new(controls);
    private readonly Fighter m_Fighter = new(controls, today);
    private readonly Collector m_Collector = new(controls);
    private readonly Ally m_Ally = new(controls);

    /// <summary>The player stays until the end at most for the builder; everything else is done however long it takes.</summary>
    public void Play(Sitting sitting)
    {
        TimeSpan away = sitting.Returning - sitting.Leaving;
        controls.Settle();
        m_Builder.MeetBoat();
        m_Collector.TakeMail();
        m_Collector.OpenCrates(away);
        m_Builder.Work(leaving: controls.Now, returning: sitting.Leaving);

        m_Fighter.BuyAreas();
        for (int battle = 0; battle < sitting.Battles; battle++)
            m_Fighter.Fight();

        m_Ally.Visit();
        m_Collector.TakeEventRewards();
        m_Collector.TakeTaskRewards();
        m_Collector.OpenCrates(away);
        m_Collector.ImproveCards();
        m_Builder.Allowance = today.Allowance;
        m_Builder.Work(sitting.Leaving, sitting.Returning);
        today.Allowance = m_Builder.Allowance;
        if (Builder.InWork == null)
            today.Idle.Add("builder");
    }
}
