using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>An attack clip must end before the next attack is due, or the unit fires more slowly than its card says.</summary>
internal sealed class AttackClipCheck : IContentCheck
{
    private const string ATTACK = "Attack";

    public IEnumerable<Problem> Check(ContentSet content)
    {
        IEnumerable<UnitData> cards = [.. content.Tables.Soldiers.GetValues(), .. content.Tables.Buildings.GetValues()];
        foreach (UnitData card in cards.Where(card => card.m_Level == 1))
        {
            AnimatorState? attack = content.Find<AnimatorAsset>(card.m_Name)?.Layers[0].States.FirstOrDefault(state => state.Name == ATTACK);
            Tuning numbers = TunableHandle.Create(content.Tables, card, 0).TuningValues;
            if (attack != null && numbers.TryGetValue("Cooldown", out TunableValue cooldown) && attack.Length >= cooldown.FloatValue)
                yield return new Problem("animators", card.m_Name, ATTACK, $"lasts {attack.Length} s but is due every {cooldown.FloatValue} s");
        }
    }
}
