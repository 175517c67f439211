namespace Ironvale.Game.Developer;

/// <summary>Reads what the tutorial says in a battle, and follows it where nothing else can be clicked.</summary>
internal sealed class LessonReader : Behaviour
{
    private const double SECONDS_PER_LINE = 2;

    private readonly TutorialFollower m_Follower = new(Faction.None) { SecondsPerLine = SECONDS_PER_LINE };

    protected override void EachFrame()
    {
        if (TutorialPrompts.IsInTheWay)
            m_Follower.NextGesture()?.Perform();
    }
}
