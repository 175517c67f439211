namespace Ironvale.ContentBuild.Models;

/// <summary>A family of models. The catalogue finds every class that implements it.</summary>
public interface IModelSource
{
    IEnumerable<ModelRecipe> Models { get; }
}
