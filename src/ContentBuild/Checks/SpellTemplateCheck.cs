using Ironvale.ContentBuild.Data;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every spell has a template of its name with the component that casts it, and can be aimed and heard.</summary>
internal sealed class SpellTemplateCheck : IContentCheck
{
    public IEnumerable<Problem> Check(ContentSet content) =>
        from name in content.Tables.Spells.GetValues().Select(spell => spell.m_Name).Distinct()
        let fault = FindFault(content, name)
        where fault != null
        select Problem.At($"bundles/spells/{name}.json", 1, fault);

    private static string? FindFault(ContentSet content, string name)
    {
        if (!content.Assets[name].Any())
            return $"This file is missing; write a template with a component derived from {nameof(BaseSpell)}";
        // An invalid template has been reported already.
        if (content.Find<Template>(name) is not { } template)
            return null;
        return template.Get<BaseSpell>() switch
        {
            null => $"The template needs a component derived from {nameof(BaseSpell)}",
            { m_Gesture: null } => $"The spell can't be aimed; set its {nameof(BaseSpell.m_Gesture)}",
            { m_soundId: "" } => $"The spell is silent; set its {nameof(BaseSpell.m_soundId)}",
            _ => null,
        };
    }
}
