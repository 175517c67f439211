namespace Ironvale.ContentBuild.Checks;

/// <summary>Every template and effect that is loaded by name exists.</summary>
internal sealed class TemplateCheck : ReferenceCheck<TemplateNameAttribute>
{
    protected override string? FindError(Reference reference, ContentSet content) =>
        content.Find<Template>(Path.GetFileName(reference.Name)) != null ? null : $"there is no template {reference.Name}";
}
