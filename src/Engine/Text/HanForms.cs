namespace Engine.Text;

/// <summary>Han characters look different from country to country; this says whose forms a text takes.</summary>
public enum HanForms { Japanese, Korean, Simplified, Traditional }
