namespace Ironvale.ContentBuild.Models;

/// <summary>A family of models. The catalogue discovers every implementation.</summary>
public interface IModelSource
{
    IEnumerable<ModelRecipe> Models { get; }
}
