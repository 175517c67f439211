using Ironvale.ContentBuild.Data;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>An attack must be over before the next one is due, or the unit shoots more slowly than its card says.</summary>
internal sealed class CooldownCheck : IContentCheck
{
    public IEnumerable<Problem> Check(ContentSet content) =>
        (from unit in BattleUnit.All(content)
         from shared in unit.Behaviours.OfType<AnimatorCooldownAction2>()
         where shared is not WhirlWindAction2
         from state in unit.StatesOf(shared.GetStateName())
         let cooldown = ShortestCooldown(content.Tables, unit, shared)
         where state.Length >= cooldown
         select unit.Report(shared.Name, $"the state {state.Name} lasts {state.Length} s but comes every {cooldown} s")).Distinct();

    private static float ShortestCooldown(DesignTables tables, BattleUnit unit, AnimatorCooldownAction2 shared) =>
        (from card in unit.Levels
         from rank in new[] { RankupData.NO_RANK, RankupData.MAX_RANK }
         select TunableHandle.Create(tables, card, rank).Instantiate(shared)!.GetCooldownDuration()).Min();
}
