namespace Ironvale.ContentBuild.Checks;

/// <summary>Every text key exists and needs no more arguments than the game supplies.</summary>
internal sealed class TextKeyCheck : ReferenceCheck<TextKeyAttribute>
{
    protected override string? FindError(Reference reference, ContentSet content) =>
        TextCheck.FindError(reference.Name, (TextKeyAttribute)reference.Mark, content.Design.Texts);
}
