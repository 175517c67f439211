using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>Plays headless fights one after another on the same account. It must be created before the first frame.</summary>
public sealed class FightSeries
{
    private IEnumerator? m_LogIn = FightStart.Prepare();
    private Fight? m_Fight;

    /// <summary>Both sides' camps or challenges, the easiest first.</summary>
    public static PveMapData[] GetCamps(PveMapType type = PveMapType.Campaign) =>
    [
        .. PveMapDB.GetValues().Where(map => map.m_Type == type)
            .OrderBy(static map => map.m_Level).ThenBy(static map => map.m_ID, StringComparer.Ordinal),
    ];

    /// <summary>Names the cards of a scripted attack, so that it can be repeated from the command line.</summary>
    /// <param name="options">Row, seed and rank.</param>
    /// <param name="levelOffset">The cards are this many levels above the map's.</param>
    /// <param name="choice">Chooses the cards.</param>
    public static FightOptions ChooseCards(FightOptions options, int levelOffset, ICardChoice choice)
    {
        var plan = new FightPlan(options, levelOffset, choice);
        return options with
        {
            Auto = true,
            Squad = [.. plan.Squad.Select(static card => card.m_FullName)],
            Spells = [.. plan.Spells.Skip(1).Select(static card => card.m_FullName)],
        };
    }

    /// <summary>Destroys the previous fight with the components that were added to it.</summary>
    public Fight Start(FightOptions options)
    {
        World.DestroyNow(m_Fight?.Object);
        m_Fight = Fight.Start(options, m_LogIn);
        m_LogIn = null;
        return m_Fight;
    }
}
