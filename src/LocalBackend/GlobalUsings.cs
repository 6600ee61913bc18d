global using Quorvane.Backend;
global using Quorvane.Core;
global using Map = System.Collections.Generic.Dictionary<string, object?>;
