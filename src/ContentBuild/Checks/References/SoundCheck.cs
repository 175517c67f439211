namespace Ironvale.ContentBuild.Checks;

/// <summary>Every named sound exists; a missing one would only be silent.</summary>
internal sealed class SoundCheck : ReferenceCheck<SoundAttribute>
{
    protected override string? FindError(Reference reference, ContentSet content) =>
        content.Sounds.Contains(reference.Name) ? null : $"there is no sound {reference.Name}";
}
