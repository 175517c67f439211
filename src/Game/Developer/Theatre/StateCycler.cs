using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>Advances all models to the next animator state; those that lack it are unaffected.</summary>
internal sealed class StateCycler : Behaviour
{
    private static readonly string[] s_Calls = ["Intro", "Idle", "Move", "Attack", "Attack", "Idle", "Spell", "Spell2", "Stun", "LevelUp", "Death"];

    protected override void WhenStarted() => Run(Call());

    private static IEnumerator Call()
    {
        while (true)
        {
            foreach (string call in s_Calls)
            {
                foreach (Animator animator in World.All<Animator>())
                    animator.Set(call);
                yield return Wait.Seconds(2);
            }
        }
    }
}
