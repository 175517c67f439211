/*
 * Measures the tutorial in frames of the host. The constructor hooks Count to the Stepped event,
 * and Count books PlayHost.FRAME to the current lesson until the tutorial lets go of the player.
 * Summarize turns the totals into lines of text.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>How long each lesson of the tutorial takes from the first start to free play, and how much of that are its fights.</summary>
internal sealed class TutorialRecord
{
    private readonly Dictionary<TutorialKey, Lesson> m_Lessons = [];
    /// <summary>
    /// Kept between frames, so that those without a chunk go to the lesson before them, or to
    /// BigBattle at the start.
    /// </summary>
    private TutorialKey m_Current = TutorialKey.BigBattle;

    /// <param name="host">Its frames are counted until the tutorial is over.</param>
    public TutorialRecord(PlayHost host) => host.Stepped += Count;

    /// <summary>
    /// False while the battle still loads, once it has an ending, and where there is no battle
    /// timer.
    /// </summary>
    private static bool IsFighting => BattleTimer.Get() is { IsDoneLoading: true } && VictoryConditions.Get() is { Ending: BattleEnding.None };

    public IEnumerable<string> Summarize()
    {
        foreach ((TutorialKey key, Lesson lesson) in m_Lessons)
            yield return string.Create(CultureInfo.InvariantCulture, $"{key,-22} {lesson.Seconds,5:F0} s {lesson.Fight,5:F0} s fighting");
        yield return $"Tutorial: {Format(m_Lessons.Values.Sum(static lesson => lesson.Seconds))}, "
            + $"and {Format(m_Lessons.Values.Sum(static lesson => lesson.Fight))} of fights";
    }

    /// <summary>
    /// Fractions of a second are dropped: 75.9 gives 1:15.
    /// </summary>
    private static string Format(double seconds) => TimeSpan.FromSeconds(seconds).ToString(@"m\:ss", CultureInfo.InvariantCulture);

    private void Count()
    {
        // A missing or uninitialized manager doesn't stop the count, so the time before it is
        // ready counts too.
        if (TutorialManager.Get()?.IsInitialized() == true && !TutorialManager.IsOnRails())
            return;
        if (TutorialManager.Get()?.GetCurrentChunk() is { } chunk)
            m_Current = chunk.Key;
        if (!m_Lessons.TryGetValue(m_Current, out Lesson? lesson))
            m_Lessons[m_Current] = lesson = new Lesson();
        if (IsFighting)
            lesson.Fight += PlayHost.FRAME;
        else
            lesson.Seconds += PlayHost.FRAME;
    }

    private sealed class Lesson
    {
        public double Seconds;
        public double Fight;
    }
}
