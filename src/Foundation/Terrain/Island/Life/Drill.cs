using System.Collections;

namespace Ironvale.Game.Island;

/// <summary>Lets the people below it exercise together, and rest in between.</summary>
public sealed class Drill : Behaviour
{
    private const float SECONDS = 4, REST = 2;

    private static readonly NameHash s_Idle = "Idle";

    /// <summary>The animator state of the exercise.</summary>
    [Authored] private string m_Exercise = "Cheer";

    protected override void WhenStarted() => Run(Go([.. Object.GetAllBelow<Animator>()]));

    private IEnumerator Go(Animator[] people)
    {
        while (true)
        {
            yield return Wait.Seconds(REST);
            Play(people, m_Exercise);
            yield return Wait.Seconds(SECONDS);
            Play(people, s_Idle);
        }
    }

    private static void Play(Animator[] people, NameHash state)
    {
        foreach (Animator animator in people)
            animator.Set(state);
    }
}
